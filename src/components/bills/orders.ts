import type { BillOrder } from '@/api/bills'
import { billKinds, type BillType } from './kinds'

const failed = '充值失败(已自动退款)'

export const stateText = (type: BillType, { pay_status, status }: BillOrder) =>
  pay_status ? (billKinds[type].states[status] ?? failed) : '待支付'

export const isFailed = (type: BillType, order: BillOrder) => stateText(type, order) === failed

/** What has arrived, where that is only a part, or all that was ordered. */
export const amountText = (type: BillType, order: BillOrder) =>
  `+${stateText(type, order) === '部分到账' ? order.real_money : order.amount}`
