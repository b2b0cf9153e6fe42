/*
 * Answers the wallet requests of the app out of the ledger, the earnings and the withdrawals of
 * the sandbox world. A handler finds the account of the asker through me(), reads or changes the
 * world, and passes the rows through a small mapper into the shape that the API promises. Two
 * accounts are kept apart by name: 'money' for the wallet of a person and 'takings' for that of a
 * shop, where myShop() has to let the asker through first. Both kinds of withdrawal share
 * withdrawFrom, so their order of steps is the same.
 */
import Big from 'big.js'
import type { IncomeLog, Period, TakingsWithdrawal, WalletApi, WithdrawLog } from '../../src/api/wallet'
import { refuse } from '../outcome'
import { type Answers, number, paged, pagedAs, type Question } from '../question'
import { timeText } from '../world/clock'
import { earnings, redPackets } from '../world/money/earnings'
import { balance, type Entry, movements } from '../world/money/ledger'
import { orderTopUp } from '../world/money/topups'
import {
  askWithdrawal,
  type Withdrawal,
  withdraw,
  withdrawalForm,
  withdrawalsOf,
} from '../world/money/withdrawals'
import { askPayment, serviceNamed } from '../world/orders/payments'
import { detailOf } from './moneyLogs'
import { orderInfo } from './pay'
import { sumOf } from '../world/money/sums'

const incomeLog = ({ title, amount, createtime }: Entry): IncomeLog => ({
  memo: title,
  createtime: timeText(createtime),
  money: Big(amount).toFixed(2),
})

const payees = { wechat: '微信', alipay: '支付宝' }
const states = { created: '申请中', successed: '成功', rejected: '已驳回' }

/**
 * What arrives is the total less the fee: a total of 100 with a fee of 0.6 gives money "99.40",
 * while total still says 100.
 */
const withdrawLog = ({ id, to, total, fee, state, createtime }: Withdrawal): WithdrawLog => ({
  id,
  type: payees[to],
  memo: `余额提现到${payees[to]}`,
  total,
  money: Big(total).minus(fee).toFixed(2),
  handingfee: fee,
  status_texts: states[state],
  createtime: timeText(createtime),
})

/**
 * Unlike withdrawLog, this passes on the total before the fee, the time as the world keeps it and
 * the bare state, so the two lists can't share a mapper.
 */
const takingsWithdrawal = ({ orderid, to, total, state, createtime }: Withdrawal): TakingsWithdrawal => ({
  orderid,
  createtime,
  type: payees[to],
  money: total,
  status: state,
})

/**
 * Holds the number within 0 to 2, which are today, this month and ever: 7 counts as 2, and -1 as
 * 0.
 */
const periodOf = (type: unknown) => Math.min(2, Math.max(0, number(String(type)))) as Period

/** Gives what is left. */
function withdrawFrom(
  account: 'money' | 'takings',
  { world, send, me, once }: Question<'POST /corvex/pay/withdraw' | 'POST /corvex.shop_Withdraw/withdraw'>,
) {
  // Stands before once(): if the request is refused here, it hasn't been noted as sent, and the
  // same one can be tried again at once. The withdrawal itself comes last, so a second tap within
  // the time that once() watches takes no money.
  const withdrawal = askWithdrawal(world, me(), account, send)
  once()
  withdraw(world, withdrawal)
  return balance(world, me().id, account)
}

export const walletAnswers: Answers<WalletApi> = {
  'POST /corvex/pay/recharge': question => {
    const { world, send, me } = question
    // Looked up before the order is made, so that anything thrown here leaves no top-up behind.
    const way = serviceNamed(send.type)
    const order = orderTopUp(world, me().id, send.money)
    return orderInfo(question, askPayment(world, [order], way), [order])
  },

  'POST /corvex/pay/initialWithdraw': ({ world, me }) => withdrawalForm(world, me(), 'money'),

  'POST /corvex/pay/withdraw': question => withdrawFrom('money', question),

  'POST /corvex.shop_withdraw/initialWithdraw': ({ world, me, myShop }) => {
    // Called only for its refusal: who has no shop gets no further.
    myShop()
    return withdrawalForm(world, me(), 'takings')
  },

  'POST /corvex.shop_Withdraw/withdraw': question => {
    question.myShop()
    return withdrawFrom('takings', question)
  },

  'POST /corvex.shop_withdraw/withdrawLog': ({ world, send, me, myShop }) => {
    myShop()
    return pagedAs(withdrawalsOf(world, me().id, 'takings'), send.page, takingsWithdrawal)
  },

  'POST /corvex/user/getMyWithdrawList': ({ world, send, me }) =>
    pagedAs(withdrawalsOf(world, me().id, 'money'), send.page, withdrawLog),

  'GET /corvex/pay/details': ({ world, send, me }) => {
    // Looks only among the asker's own movements, so the number of somebody else's entry counts as
    // not found.
    const found = movements(world, me().id, 'money').find(({ id }) => id === number(send.id))
    return detailOf(world, found ?? refuse('没有这条记录'))
  },

  'POST /corvex.user/getMyMoneyLogs': ({ world, send, me }) =>
    paged(movements(world, me().id, 'money'), send.page, 20).data.map(incomeLog),

  'POST /corvex/user/getMyIncome': ({ world, send, me }) => {
    // Sums over earnings of whatever type, while the lists below are narrowed to send.type. That
    // is why total earnings and earnings of the same period can differ in one answer.
    const all = (period: Period) => sumOf(earnings(world, me().id, period)).toFixed(2)
    const [today, month, ever] = ([0, 1, 2] as const).map(period =>
      earnings(world, me().id, period, send.type),
    )
    return {
      total: all(2),
      today_total_earnings: all(0),
      month_total_earnings: all(1),
      history_total_earnings: all(2),
      today_earnings: sumOf(today!).toFixed(2),
      today_order_num: today!.length,
      month_earnings: sumOf(month!).toFixed(2),
      month_order_num: month!.length,
      history_earnings: sumOf(ever!).toFixed(2),
      history_order_nums: ever!.length,
    }
  },

  'POST /corvex/user/getIncomeDetail': ({ world, send, me }) => {
    const period = periodOf(send.type)
    // Without a page the red packets of the period come as a bare list; with one, the earnings
    // come in pages, narrowed by send.status.
    if (send.page === undefined) return redPackets(world, me().id, period).map(incomeLog)
    return pagedAs(earnings(world, me().id, period, send.status), send.page, incomeLog, 20)
  },
}
