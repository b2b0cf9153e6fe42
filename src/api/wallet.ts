import type { Nothing, Paged } from '.'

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
  'POST /corvex/user/getMyWithdrawList': { send: { page: number }; data: Paged<WithdrawLog> }
  'POST /corvex.user/getMyMoneyLogs': { send: { page: number }; data: IncomeLog[] }
  'POST /corvex/user/getMyIncome': { send: { type: BusinessLine }; data: Earnings }
  /** Without a page: the red packets of the period. */
  'POST /corvex/user/getIncomeDetail': {
    send: { type: Period; status?: BusinessLine; page?: number }
    data: Paged<IncomeLog> | IncomeLog[]
  }
}
