import type { IncomeLog, WalletApi } from '../../src/api/wallet'
import { type Answers, paged } from '../question'
import { timeText } from '../world/clock'
import { type Entry, movements } from '../world/money/ledger'

const incomeLog = ({ title, amount, createtime }: Entry): IncomeLog => ({
  memo: title,
  createtime: timeText(createtime),
  money: amount,
})

export const walletAnswers: Answers<WalletApi> = {
  'POST /corvex.user/getMyMoneyLogs': ({ world, send, me }) =>
    paged(movements(world, me().id, 'money'), send.page, 20).data.map(incomeLog),
}
