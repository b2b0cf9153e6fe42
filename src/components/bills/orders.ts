import type { BillOrder, BillType } from '@/api/bills'
import { isConfirming } from '@/platform/charge'
import { call, mapReply } from '@/platform/request'
import { billKinds } from './kinds'

export interface ListedBill extends BillOrder {
  /** It was paid for here, as it seems, and the server has yet to hear of it. */
  confirming?: boolean
}

/** A page of somebody's orders: all, those on their way (0) or those that have arrived (1). */
export const askOrders = (type: BillType, state: 'all' | 0 | 1, page: number) =>
  mapReply(
    call('GET /cps.locallife/rechargeList', { type: state, page, size: 10, ...billKinds[type].listed }),
    ({ data, ...answer }) => ({
      ...answer,
      data: data?.map((order): ListedBill => ({
        ...order,
        confirming: !order.pay_status && isConfirming(order.order_sn),
      })),
    }),
  )

/** Paid for, and neither arrived nor given back. */
export const isUnderway = ({ confirming, pay_status, status }: ListedBill) =>
  confirming || (pay_status === 1 && status === 0)

export const isFailed = (type: BillType, { confirming, pay_status, status }: ListedBill) =>
  !confirming && pay_status === 1 && !(status in billKinds[type].states)

export function stateText(type: BillType, order: ListedBill) {
  if (order.confirming) return '支付确认中'
  if (!order.pay_status) return '待支付'
  return billKinds[type].states[order.status] ?? '充值失败(已自动退款)'
}

/** What has arrived, where that is only a part, or all that was ordered. */
export const amountText = (type: BillType, order: ListedBill) =>
  `+${order.pay_status && order.status === billKinds[type].part ? order.real_money : order.amount}`
