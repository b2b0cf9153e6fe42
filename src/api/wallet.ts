/** Money that came in, or went out with a minus before it. */
export interface IncomeLog {
  /** What it was for. */
  memo: string
  createtime: string
  money: string
}

export interface WalletApi {
  'POST /corvex.user/getMyMoneyLogs': { send: { page: number }; data: IncomeLog[] }
}
