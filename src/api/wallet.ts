import type { Nothing, Paged } from '.'
import type { OrderGoods, OrderPay } from './order'

/** Money that came in, or went out with a minus before it. */
export interface IncomeLog {
  /** What it was for. */
  memo: string
  createtime: string
  money: string
}

/** 商城, 数仓, 联盟, AI门店. */
export type BusinessLine = 0 | 1 | 3 | 4

/** Today, this month, ever. */
export type Period = 0 | 1 | 2

/** Earnings in all, and those of one business. */
export interface Earnings {
  total: string
  today_total_earnings: string
  month_total_earnings: string
  history_total_earnings: string
  today_earnings: string
  today_order_num: number
  month_earnings: string
  month_order_num: number
  history_earnings: string
  history_order_nums: number
}

/** Where withdrawn money goes. WeChat's has no number. */
export interface PayoutAccount {
  id?: number
  bankCode: string
  bankName: string
  cardCode: string
}

interface WithdrawalForm {
  money: string
  bank: PayoutAccount | null
  /** Of each thousand. */
  servicefee: number
}

type WithdrawalRequest = { money: number; account_id: number | 'wechat' }

export interface WithdrawLog {
  id: number
  /** The way that it takes. */
  type: string
  memo: string
  /** What was asked for, what arrives of it, and the fee. */
  total: string
  money: string
  handingfee: string
  status_texts: string
  createtime: string
}

/** A withdrawal from the takings of a store. */
export interface TakingsWithdrawal {
  orderid: string
  createtime: number
  /** The way that it takes. */
  type: string
  /** What was asked for. */
  money: string
  status: 'created' | 'successed' | 'rejected'
}

/** A movement of the balance, as its detail page is given it. */
export interface MoneyLog {
  id: number
  type: 'pay' | 'groups' | 'recharge' | 'withdraw' | 'refund' | 'sys'
  memo: string
  money: string
  before: string
  after: string
  createtime: number
}

interface PaidOrder {
  shop: { shopname: string }
  goods: Pick<OrderGoods, 'id' | 'image' | 'title' | 'difference' | 'number' | 'price'>[]
  pay: Pick<
    OrderPay,
    'order_price' | 'freight_price' | 'discount_price' | 'price' | 'actual_payment' | 'pay_no'
  > & { order_no: string; trade_no: string; total_amount: string }
  createtime_text: string
  paymenttime_text: string
}

interface PaidTopUp {
  orderid: string
  paytype: string
  /** The number that the payment service gave it. */
  memo: string
}

interface DecidedWithdrawal {
  status: 'created' | 'successed' | 'rejected'
  money: string
  handingfee: string
  transfertime: number
  /** Why it was refused. */
  memo: string
  type: string
  account: string
  orderid: string
}

interface RefundedOrder {
  shop: { shopname: string }
  order_no: string
  createtime_text: string
  paymenttime_text: string
  refund: {
    id: number
    price: string
    type: number
    reason: number
    createtime: number
    completetime: number
  }
}

interface OtherMovement {
  memo: string
  money: string
  before: string
  after: string
  updatetime: string
}

/** What was behind a movement: orders that were paid for, or one of the others. */
export type MoneyDetail = PaidOrder[] | PaidTopUp | DecidedWithdrawal | RefundedOrder | OtherMovement

export interface WalletApi {
  /** Gives what the payment service needs. */
  'POST /corvex/pay/recharge': {
    send: { type: 'wechat' | 'alipay'; method: 'app'; code: null; money: string }
    data: string
  }
  'POST /corvex/pay/initialWithdraw': { send: Nothing; data: WithdrawalForm }
  /** Answers with the new balance. */
  'POST /corvex/pay/withdraw': { send: WithdrawalRequest; data: string }
  /** The same for the takings of one's store. */
  'POST /corvex.shop_withdraw/initialWithdraw': { send: Nothing; data: WithdrawalForm }
  'POST /corvex.shop_Withdraw/withdraw': { send: WithdrawalRequest; data: string }
  'POST /corvex.shop_withdraw/withdrawLog': { send: { page?: number }; data: Paged<TakingsWithdrawal> }
  'POST /corvex/user/getMyWithdrawList': { send: { page: number }; data: Paged<WithdrawLog> }
  /** Of any movement: its number decides. */
  'GET /corvex/pay/details': { send: { id: number; type: 'withdraw' }; data: MoneyDetail }
  'POST /corvex.user/getMyMoneyLogs': { send: { page: number }; data: IncomeLog[] }
  'POST /corvex/user/getMyIncome': { send: { type: BusinessLine }; data: Earnings }
  /** Without a page: the red packets of the period. */
  'POST /corvex/user/getIncomeDetail': {
    send: { type: Period; status?: BusinessLine; page?: number }
    data: Paged<IncomeLog> | IncomeLog[]
  }
}
