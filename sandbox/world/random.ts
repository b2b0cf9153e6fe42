import { randomBytes } from 'node:crypto'

/** What a link says, where only those may open it who were sent it. */
export const randomCode = () => randomBytes(8).toString('hex')

/**
 * The number of a payment. The result page asks with it alone, also for guests, so nobody may work one out. Payment
 * services take up to 32 letters and digits.
 */
export const randomNumber = (start: string) =>
  start + String(randomBytes(8).readBigUInt64BE()).padStart(20, '0')
