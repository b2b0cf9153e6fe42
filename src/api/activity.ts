import type { Nothing, Paged } from '.'

/** Points for spending, for friends, and for what one's own shop takes. */
export type ActiveSource = 1 | 2 | 3

export interface ActiveValueLog {
  create_time: string
  max_contribution: string | number
}

export interface ActivityApi {
  /** What the user has done today, as points, and the income that they have brought so far. */
  'POST /user/activeData': {
    send: Nothing
    data: {
      totalActiveValue: number
      todayConsumerTotal: number
      todayMerchantTotal: number
      todayInviteTotal: number
      bonusTotal: string
    }
  }
  'GET /user/activeValueLogs': { send: { type: ActiveSource; page: number }; data: Paged<ActiveValueLog> }
}
