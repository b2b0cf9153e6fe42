import type { Nothing } from '.'

/** A membership that people can buy. Its number is the `level_id` of whoever has it. */
export interface Level {
  id: number
  name: string
  price: string
  /** What it is about, as a film with its cover and as a long picture. */
  video: string
  cover_image: string
  image: string
}

/** A purchase. `status_text` says what became of it. */
export interface LevelLog {
  level: Pick<Level, 'id' | 'name'>
  createtime: string
  status_text: string
  money: string
  order_sn: string
}

export interface LevelApi {
  /** Those on sale, or all that people can have. */
  'GET /level/index': { send: { type?: 1 }; data: Level[] }
  /** Orders a level. It counts from when it has been paid for. */
  'POST /level/upgradation': { send: { id: number }; data: { id: number; order_sn: string } }
  'GET /level/getLevelLog': { send: Nothing; data: LevelLog[] }
  /** Code 0 until the level's order has been paid for, then what the links of the new partner carry. */
  'POST /bargain/checkOrder': { send: { orderid: number }; data: { share_code: string } }
}
