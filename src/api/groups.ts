import type { Flag, Paged } from '.'
import type { Checkout, CheckoutItem, Deductions, Order, Placed } from './order'
import type { PayableOrder } from './pay'
import type { Goods, Sku } from './product'

/** How goods are bought here: by oneself, in a team, or in a team whose size decides about the price. */
export type GroupType = 'alone' | 'group' | 'ladder'

/** A size that a team can have, and how many per cent of the price each pays then. */
export interface Ladder {
  id: number
  people_num: number
  discount: number
}

/** A team that still takes people. */
export interface OpenTeam {
  id: number
  /** Who began it. */
  user: { nickname: string; avatar: string }
  is_ladder: Flag
  /** People that are missing. */
  groups_num: number
  /** Unix seconds: until then it has to be full. */
  validitytime: number
  ladder_id: number
}

/** `price` is what one pays in a team, `market_price` what one pays alone. */
export type GroupSku = Omit<Sku, 'underlined_price' | 'dz_redpacket'>

export interface GroupGoods extends Pick<
  Goods,
  | 'id'
  | 'title'
  | 'image'
  | 'images'
  | 'content'
  | 'price'
  | 'spu'
  | 'shop_id'
  | 'shop'
  | 'shop_recommend'
  | 'comment'
  | 'praise'
  | 'moderate'
  | 'negative'
  | 'comment_list'
  | 'follow'
> {
  description: string
  sku: GroupSku[]
  is_alone: Flag
  people_num: number
  is_ladder: Flag
  /** How many one person may buy in teams; 0 for any number. */
  purchase_limit: number
  groups: {
    /** 2 when the team that was asked for can be joined. */
    type: number
    /** People who are in a team right now. */
    number: number
    list: OpenTeam[]
    ladder: Ladder[]
    /** The team that was asked for. */
    choiceList: OpenTeam | null
  }
}

export interface GroupItem extends Omit<CheckoutItem, 'sku_id'> {
  sku_id?: number
  /** The team to join; 0 begins a new one. */
  groups_id: number
  ladder_id: number | null
  type: 'alone' | 'group'
}

export type GroupDeductions = Pick<Deductions, 'is_use_red' | 'is_use_vouchers'>

export type PlacedGroupShop = Placed<{ ladder_id: number; groupType: GroupType; groups_id: number }>

export interface TeamMember {
  id: number
  /** 0 for somebody without an account, who brings an `avatar`. */
  user_id: number
  avatar: string
  user: { avatar: string }
}

export interface GroupTeam {
  id: number
  /** Who began it. */
  user_id: number
  user: { nickname: string; avatar: string }
  people_num: number
  group_type: Exclude<GroupType, 'alone'>
  /** Both `success` and `auto` are complete. */
  state: 'start' | 'success' | 'auto' | 'fail'
  /** Unix seconds. */
  validitytime: number
  team: TeamMember[]
  orderGoods: {
    goods_id: number
    image: string
    title: string
    description: string
    group_price: string
    market_price: string
    difference: string
  }
}

export interface GroupsApi {
  /** Also gets whatever else the page was opened with. */
  'GET /corvex/groups/product/goods': { send: { id: string; groups_id?: string }; data: GroupGoods }
  'GET /corvex/groups/product/stock': { send: { sku_id: number }; data: number }
  /** Makes it a favourite, or no longer one; answers what it is now. */
  'POST /corvex/groups/product/follow': { send: { id: number }; data: boolean }
  'GET /corvex/groups/team/getGroupsDetails': { send: { id: string }; data: GroupTeam }
  /** Refuses who has bought as many of the goods as one person may. */
  'GET /corvex/groups/order/getOrderPurchaseLimit': { send: { id: number }; data: null }
  /** Refused with “请添加收货地址”, it leads to the form for a new address. */
  'POST /corvex/groups/order/getOrderGoodsList': {
    send: GroupDeductions & { data: GroupItem[]; address_id?: number }
    data: Checkout
  }
  'POST /corvex/groups/order/addOrder': {
    send: GroupDeductions & { order: { lists: PlacedGroupShop[]; address_id: number }; token: string }
    data: { token: string; list: PayableOrder[] }
  }
  /**
   * Orders in their own states: 2 waits for the team to fill, and 3 to 5 are the mall's 2 to 4. State 0 asks for all.
   */
  'GET /corvex/groups/order/getOrderList': { send: { state: number; page: number }; data: Paged<Order> }
  'GET /corvex/groups/order/getOrderInfo': { send: { id: string }; data: Order }
  'POST /corvex/groups/order/cancelOrder': { send: { id: number }; data: null }
  'POST /corvex/groups/order/delOrder': { send: { id: number }; data: null }
  'POST /corvex/groups/order/confirmOrder': { send: { id: number }; data: null }
  'POST /corvex/groups/order/editOrderAddress': { send: { id: number; address_id: number }; data: null }
}
