import type { Paged } from '@/api'

/** Somebody whom the user has invited, and what came of it. */
export interface Partner {
  /** Their user id. */
  id: number
  avatar: string
  nickname: string
  /** As it is shown, and as it is dialled. Empty where they keep it to themselves. */
  mobile: string
  show_mobile: string
  createtime: number
  level_id: number
  /** `scan_code` for those who came by scanning a code. */
  invite_type: string
  todayIncome: string
  totalIncome: string
}

/** A partner with a store around the corner, and what it has taken today. */
export interface StorePartner extends Partner {
  shopname: string
  todayTotalMoney: string
  todayCashMoney: string
  todayRedMoney: string
  todayTotalCount: number
  todayTotalUser: number
}

/** What the purchase of a partner has earned for the user. */
export interface PartnerIncome {
  user2: { avatar: string; nickname: string }
  ordersn: string
  order_money: string
  createtime: number
  desc: string
  money: string
}

export interface PartnersApi {
  /**
   * `level_id` 2 are all partners, 3 those with a membership, 4 those with a store. `totalCount` is that of all. `role` 2
   * is that of a store. Stores can be looked for by their names, and in a city.
   */
  'GET /corvex.user/fans': {
    send: {
      level_id: number
      page: number
      id_number?: string
      role?: 2
      shopname?: string
      city_id?: number | ''
    }
    data: { fans_list?: (Partner & Partial<StorePartner>)[]; totalCount: number }
  }
  /** The orders are those of partners, or with `role` 2 what was paid at the user's store. */
  'POST /corvex/user/todayCount': {
    send: { role?: 2 }
    data: { todayTotalCount: number; totalFansCount: number }
  }
  /** Those of one partner. */
  'POST /digital_store/myPartner': {
    send: { user_id: string; page: number }
    data: Paged<PartnerIncome>
  }
  /** Those of all partners, today. */
  'POST /digital_store/myPartnerOrder': { send: { page: number }; data: Paged<PartnerIncome> }
}
