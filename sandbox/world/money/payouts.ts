import Big from 'big.js'
import type { World } from '..'
import type { PayoutFrame } from '../../../src/api/frames'
import { nextId, now } from '../clock'
import { book } from './ledger'
import { personById } from '../people/people'
import { hasSeen, see } from '../seen'

export type Kind = PayoutFrame['message']['type']

/** Earnings that were paid out: to an account outside, or to the balance. */
export interface Payout {
  id: number
  user: number
  kind: Kind
  money: string
  types: 'wechat' | 'alipay' | 'money'
  createtime: number
}

const titles: Record<Kind, string> = {
  czb: '加油分红',
  czb_pid: '加油消费合伙人收益',
  mobile: '话费收益',
  mobile_pid: '话费消费合伙人收益',
  redis: '收益',
}

export function payOut(world: World, payout: Pick<Payout, 'user' | 'kind' | 'money' | 'types'>) {
  const money = Big(payout.money).toFixed(2)
  const made: Payout = { ...payout, money, id: nextId(world), createtime: now(world) }
  world.payouts.push(made)
  if (made.types === 'money')
    book(world, {
      user: made.user,
      account: 'money',
      amount: money,
      kind: 'income',
      title: titles[made.kind],
    })
  return made
}

/** The frame that tells of it, with the account as the payment service shows it. */
export function payoutFrame(world: World, { user, kind, money, types }: Payout): PayoutFrame {
  const { avatar, nickname, thirds } = personById(world, user)!
  const account = types === 'money' ? undefined : thirds[types === 'wechat' ? 'weixin' : 'alipay']
  return {
    type: 'redis',
    message: {
      type: kind,
      title: `${titles[kind]}到账啦`,
      money,
      avatar,
      nickname: account?.nickname ?? nickname,
      types,
    },
  }
}

/** What a person hasn't been told of. */
export const payoutsToTell = (world: World, user: number) =>
  world.payouts.filter(payout => payout.user === user && !hasSeen(world, user, `payout ${payout.id}`))

export function seePayouts(world: World, user: number, kind: Kind) {
  for (const payout of payoutsToTell(world, user))
    if (payout.kind === kind) see(world, user, `payout ${payout.id}`)
}
