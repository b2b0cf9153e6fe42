/*
 * Pairs the five tables that the goods part of the world keeps with the demo functions that fill
 * them, so that a new world starts with records in each.
 */
import type { Seeds } from '..'
import type { Comment } from './comments'
import { seedComments, seedFavourites, seedFootprints, seedGoods, seedSearches } from './demo'
import type { Goods } from './goods'
import type { Interest } from './interests'
import type { Searched } from './searches'

export interface GoodsRecords {
  goods: Goods[]
  comments: Comment[]
  favourites: Interest[]
  footprints: Interest[]
  searches: Searched[]
}

export const goods: Seeds<GoodsRecords> = {
  goods: seedGoods,
  comments: seedComments,
  favourites: seedFavourites,
  footprints: seedFootprints,
  searches: seedSearches,
}
