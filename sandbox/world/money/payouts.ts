import Big from 'big.js'
import type { World } from '..'
import type { PayoutFrame } from '../../../src/api/frames'
import { personById } from '../people/people'
import { hasSeen, see } from '../seen'
import { book, type Entry } from './ledger'

/** Earnings that are paid out at once: to an account outside, or to the balance. */
export type PayoutKind = PayoutFrame['message']['type']

const titles: Record<PayoutKind, string> = {
  czb: '加油分红',
  czb_pid: '加油消费合伙人收益',
  mobile: '话费收益',
  mobile_pid: '话费消费合伙人收益',
  redis: '收益',
}

type Payout = Entry & { kind: PayoutKind }

export const isPayout = (entry: Entry): entry is Payout => Object.hasOwn(titles, entry.kind)

export const payOut = (
  world: World,
  user: number,
  kind: PayoutKind,
  amount: string,
  account: 'wechat' | 'alipay' | 'money',
) => book(world, { user, account, amount: Big(amount).round(2), kind, title: titles[kind] }) as Payout

/** The frame that tells of it, with the account as the payment service shows it. */
export function payoutFrame(world: World, { user, kind, amount, account, title }: Payout): PayoutFrame {
  const { avatar, nickname, thirds } = personById(world, user)!
  const outside = account === 'money' ? undefined : thirds[account === 'wechat' ? 'weixin' : 'alipay']
  return {
    type: 'redis',
    message: {
      type: kind,
      title: `${title}到账啦`,
      money: Big(amount).toFixed(2),
      avatar,
      nickname: outside?.nickname ?? nickname,
      types: account,
    },
  }
}

/** What a person hasn't been told of. */
export const payoutsToTell = (world: World, user: number) =>
  world.ledger
    .filter(isPayout)
    .filter(({ id, user: owner }) => owner === user && !hasSeen(world, user, `payout ${id}`))

export function seePayouts(world: World, user: number, kind: PayoutKind) {
  for (const payout of payoutsToTell(world, user))
    if (payout.kind === kind) see(world, user, `payout ${payout.id}`)
}
