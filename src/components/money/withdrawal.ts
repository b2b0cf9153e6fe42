import { money } from '@/corvex/money'
import { bcdiv, bcmul } from '@/corvex/sums'

/** The fee of what was typed, at a rate of so many of each thousand. */
export const fee = (amount: string, rate: number) =>
  Number(amount) > 0 ? money(bcdiv(bcmul(amount, rate), 1000)) : '0'

/** The last digits of a number that may be written in groups. The end of a mail address would tell nothing. */
export const tail = (account: string) =>
  account.includes('@') ? account : `尾号 ${account.replace(/\s/g, '').slice(-4)}`
