import { freeShop, ownShop } from '../../../../src/api/shop'
import { beauty, home, toys } from './home'
import { farm, liquor, snacks, tea } from './food'
import { free, own, sound } from './mall'
import { clothes, sport } from './wear'

/** What a buyer wrote, with its stars and how many pictures. */
export type Review = [stars: number, text: string, pictures?: number]

/** Goods as a shopkeeper would jot them down. */
export interface Offer {
  /** Where the number matters; others are numbered by shop and place. */
  id?: number
  title: string
  /** Its picture, by the name of an icon. */
  icon: string
  /** Where it stands in the mall, and on which shelf of the shop. */
  category: string
  shelf: number
  price: number
  retail: number
  /** Rows of values; "礼盒版+60" costs 60 more. */
  specs?: Record<string, string[]>
  /** Combinations that aren't made: "白色/XL". */
  without?: string[]
  /** Brand first. */
  facts: { 品牌: string } & Record<string, string>
  text: string[]
  reviews: Review[]
}

export const catalogue: Record<number, Offer[]> = {
  [ownShop]: own,
  2: sound,
  [freeShop]: free,
  4: tea,
  5: farm,
  6: snacks,
  7: clothes,
  8: sport,
  9: beauty,
  10: home,
  11: toys,
  12: liquor,
}
