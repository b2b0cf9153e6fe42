import type { World } from '..'
import { refuse } from '../../outcome'
import { billKinds } from '../bills/kinds'
import { type Account, accounts, book } from '../money/ledger'

/** What each type of gift card is credited to: those for bills, and that for fuel. */
const cards: Record<number, Account> = {
  ...Object.fromEntries(Object.values(billKinds).map(({ gift, card }) => [gift, card])),
  1: 'czb_price',
}

/** Everybody gets one card of each type. */
export function claimCard(world: World, user: number, type: number) {
  const account = cards[type] ?? refuse('礼金卡不存在')
  const title = accounts[account]
  const ref = `card ${type}`
  if (world.ledger.some(entry => entry.user === user && entry.ref === ref))
    refuse(`您已领取过${title}，每人限领一张`)
  book(world, { user, account, amount: 10000, kind: 'gift', title, ref })
}
