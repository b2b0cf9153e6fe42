import Big from 'big.js'
import type { MoneyDetail, MoneyLog } from '../../src/api/wallet'
import type { World } from '../world'
import { timeText } from '../world/clock'
import type { Entry, movements } from '../world/money/ledger'
import { paymentOf } from '../world/orders/payments'
import { record } from './order'

type Movement = ReturnType<typeof movements>[number]

const orderFor = (world: World, { ref }: Entry) => world.orders.find(({ order_no }) => order_no === ref)

/** The case that money came back with, if there was one. */
function caseFor(world: World, entry: Entry) {
  const order = orderFor(world, entry)
  return world.refunds.findLast(
    ({ order: id, since }) => id === order?.id && since.refunded! <= entry.createtime,
  )
}

/** How the app names what a movement was for. */
function kindOf(world: World, entry: Entry): MoneyLog['type'] {
  const order = orderFor(world, entry)
  if (entry.kind === 'order') return order ? (order.type === 'groups' ? 'groups' : 'pay') : 'sys'
  // A team that didn't fill up gets its money back without a case.
  if (entry.kind === 'refund') return caseFor(world, entry) ? 'refund' : 'sys'
  return entry.kind === 'recharge' || entry.kind === 'withdraw' ? entry.kind : 'sys'
}

export const moneyLog = (world: World, movement: Movement): MoneyLog => {
  const { id, title: memo, amount, before, after, createtime } = movement
  return { id, type: kindOf(world, movement), memo, money: Big(amount).toFixed(2), before, after, createtime }
}

/** What was behind it. */
export function detailOf(world: World, movement: Movement): MoneyDetail {
  const { title: memo, amount, before, after, ref, createtime } = movement
  const order = orderFor(world, movement)
  switch (kindOf(world, movement)) {
    case 'pay':
    case 'groups': {
      const { pay, ...paid } = record(world, order!)
      const numbers = { order_no: ref, trade_no: pay.pay_no, total_amount: pay.price }
      return [{ ...paid, pay: { ...pay, ...numbers } }]
    }
    case 'recharge': {
      const payment = order && paymentOf(world, order.id)
      return { orderid: ref, paytype: payment?.way ?? 'wechat', memo: payment?.pay_no ?? '' }
    }
    case 'withdraw': {
      const { total, fee, donetime, reason, to, account, state } = world.withdrawals.find(
        ({ orderid }) => orderid === ref,
      )!
      return {
        status: state,
        money: total,
        handingfee: fee,
        transfertime: donetime,
        memo: reason,
        type: to,
        account,
        orderid: ref,
      }
    }
    case 'refund': {
      const { shop, createtime_text, paymenttime_text } = record(world, order!)
      const { id, type, reason, since } = caseFor(world, movement)!
      const refund = {
        ...{ id, type, reason, price: Big(amount).toFixed(2) },
        createtime: since.asked!,
        completetime: since.refunded ?? createtime,
      }
      return { shop, order_no: ref, createtime_text, paymenttime_text, refund }
    }
    case 'sys':
      return { memo, money: Big(amount).toFixed(2), before, after, updatetime: timeText(createtime) }
  }
}
