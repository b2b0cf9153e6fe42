import { type Person, personById } from '../people/people'
import type { Counters } from '../statistics'
import type { Account } from './ledger'

/** Where money that is earned can go, by the number that the app knows it by. */
export const channels: Record<number, Account> = { 1: 'wechat', 2: 'alipay', 3: 'green_point' }

export const channelNumber = (account: Account) =>
  Number(Object.keys(channels).find(number => channels[Number(number)] === account) ?? 3)

/** Where a person wants what they earn, or the account that there is; vouchers for those who have none. */
export const wantedAccount = ({ thirds, use_account }: Person): Account =>
  thirds.alipay && (use_account === 'alipay' || !thirds.weixin)
    ? 'alipay'
    : thirds.weixin
      ? 'wechat'
      : 'green_point'

export const countAccounts: Counters = (world, user) => {
  const { alipay, weixin } = personById(world, user)!.thirds
  return { dynamic: { accountbank: [alipay, weixin].filter(Boolean).length } }
}
