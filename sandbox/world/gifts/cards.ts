import type { World } from '..'
import { refuse } from '../../outcome'
import { type Account, book } from '../money/ledger'

/** What each type of gift card is credited to. */
const cards: Record<number, [account: Account, title: string]> = {
  0: ['mobile_recharge_price', '话费礼金卡'],
  1: ['czb_price', '加油礼金卡'],
  2: ['power_price', '电费礼金卡'],
}

/** Everybody gets one card of each type. */
export function claimCard(world: World, user: number, type: number) {
  const [account, title] = cards[type] ?? refuse('礼金卡不存在')
  const ref = `card ${type}`
  if (world.ledger.some(entry => entry.user === user && entry.ref === ref))
    refuse(`您已领取过${title}，每人限领一张`)
  book(world, { user, account, amount: 10000, kind: 'gift', title, ref })
}
