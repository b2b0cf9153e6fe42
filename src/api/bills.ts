import type { Flag, Nothing, Paged } from '.'

/** What each kind of bill is ordered at, what its orders are listed with, and the gift card that pays a part of it. */
export interface Bills {
  mobile: { order: 'POST /cps.locallife/mobileRecharge'; listed: Nothing; card: 0 }
  power: { order: 'POST /cps.locallife/powerRecharge'; listed: { order_type: 2 }; card: 2 }
}
export type BillType = keyof Bills

/** An amount to pay a phone's or a household's bill with. */
export interface BillGoods {
  id: number
  /** What arrives. */ price: string
  /** What is to pay where the gift card pays `discount_price` of it. */ real_price: string
  discount_price: string
}

export interface BillOrder {
  order_sn: string
  /** The number of the phone, or of the meter. */
  mobile: string
  createtime: string
  pay_status: Flag
  /** 0 on its way, 1 arrived, 3 arrived in part (electricity only), all others failed. */
  status: number
  amount: string
  /** What has arrived of it. */
  real_money: string
  /** What the platform gives for it; a list where that is nothing. */
  prize: { money: string } | []
  /** Has the gift card paid a part of it? Only a 0 says that it hasn't. */
  gift_card?: Flag
}

/** By the numbers of the amounts. */
type Figures = Record<string, string | number>

export interface BillsApi {
  /** Amounts for phones: what arrives, what is to pay, and what the gift card pays if `type` is 1. */
  'POST /cps.locallife/moneyList': {
    send: { type: Flag }
    data: { desc: string; list: Figures; real: Figures; income: Figures }
  }
  /** `amount` is what is to pay, with the gift card or without it. */
  'POST /cps.locallife/mobileRecharge': {
    send: { account: string; product_id: string; amount: string; captcha: '' }
    data: { order_sn: string }
  }
  'POST /cps.locallife/getArea': { send: Nothing; data: { id: number; shortname: string }[] }
  'GET /cps.locallife/getCity': { send: { area_id: number }; data: { id: number; name: string }[] }
  /** Amounts for electricity. */
  'GET /cps.locallife/getGoods': {
    send: { id: 180 }
    data: { goodsList: BillGoods[]; info: { content: string } }
  }
  /** With `type` 1 the gift card pays its part. */
  'POST /cps.locallife/powerRecharge': {
    send: { account: string; product_id: string; area: string; city: string; type: Flag }
    data: { order_sn: string }
  }
  /** Phone bills, or electricity with `order_type` 2: all, those on their way (0) or those that have arrived (1). */
  'GET /cps.locallife/rechargeList': {
    send: { type: 'all' | Flag; page: number; size: 10; order_type?: 2 }
    data: Paged<BillOrder>
  }
}
