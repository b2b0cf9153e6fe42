import { randomBytes } from 'node:crypto'

/** What a link says, where only those may open it who were sent it. */
export const randomCode = () => randomBytes(8).toString('hex')

/**
 * The number of what opens with it alone, also for guests: the result of a payment, a team. Nobody may work one out.
 * Payment services take up to 32 letters and digits.
 */
export const randomNumber = (start: string) =>
  start + String(randomBytes(8).readBigUInt64BE()).padStart(20, '0')
