import Big from 'big.js'
import type { Ladder } from '../../../src/api/groups'
import type { Goods, Sku } from '../goods/goods'

/** Goods that people can buy together. */
export interface Offer {
  /** How many it takes; 0 lets them choose among several sizes. */
  people_num: number
  ladder: Ladder[]
  /** Can also be bought here by oneself. */
  alone: boolean
  /** How many one person may buy in teams; 0 for any number. */
  limit: number
}

const team = (people_num: number, more: Partial<Offer> = {}): Offer => ({
  people_num,
  ladder: [],
  alone: true,
  limit: 0,
  ...more,
})

/** The more people, the fewer per cent of the price. */
const ladder = (goods: number, steps: Record<number, number>) =>
  team(0, {
    ladder: Object.entries(steps).map(([size, discount], index) => ({
      id: goods * 10 + index + 1,
      people_num: Number(size),
      discount,
    })),
  })

/** By the number of the goods. */
const offers: Record<number, Offer> = {
  1: team(3),
  102: team(3),
  103: ladder(103, { 2: 95, 5: 90 }),
  401: team(2),
  402: ladder(402, { 2: 95, 3: 90 }),
  405: team(5),
  501: team(3, { limit: 2 }),
  502: team(2),
  503: ladder(503, { 2: 95, 5: 88, 10: 80 }),
  601: team(5),
  603: team(2),
  701: team(3, { alone: false }),
  702: team(2),
  801: ladder(801, { 2: 95, 3: 90, 5: 85 }),
  901: team(3),
  902: team(2),
  1001: team(3),
  1002: team(2),
  1101: team(5),
  1102: team(3),
}

export const offerOf = (goods_id: number): Offer | undefined => offers[goods_id]

export const offered = () => Object.keys(offers).map(Number)

/** What one pays in a team, before a ladder takes its part. */
export const groupPrice = ({ price }: Pick<Sku, 'price'>) => Big(price).times(0.9).toFixed(1) + '0'

export const ladderPrice = (price: string, { discount }: Ladder) =>
  Big(price).times(discount).div(100).toFixed(2)

/** What a card in a list of group buys says in place of the mall's. */
export const groupCard = ({ id }: Goods, cheapest: Sku) => ({
  price: groupPrice(cheapest),
  people_num: offerOf(id)?.people_num,
  is_ladder: offerOf(id)?.ladder.length ? (1 as const) : (0 as const),
})
