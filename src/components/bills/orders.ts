import type { BillOrder } from '@/api/bills'
import { bcadd, bcmul } from '@/corvex/sums'
import type { BillType } from './kinds'

const states: Record<BillType, Record<number, string>> = {
  mobile: { 0: '充值中', 1: '充值成功' },
  power: { 0: '充值中', 1: '充值成功', 3: '部分到账' },
}

const failed = '充值失败(已自动退款)'

export const stateText = (type: BillType, { pay_status, status }: BillOrder) =>
  pay_status ? (states[type][status] ?? failed) : '待支付'

export const isFailed = (type: BillType, order: BillOrder) => stateText(type, order) === failed

/** What has arrived, where that is only a part, or all that was ordered. */
export const amountText = (type: BillType, { status, amount, real_money }: BillOrder) =>
  `+${type === 'power' && status === 3 ? real_money : amount}`

/** What the gift card pays of a phone bill. */
const cardParts: Record<number, string> = { 50: '1.50', 100: '3.00' }

/** What the order has brought besides, or will: by its name. */
export function bonuses(type: BillType, order: BillOrder): Record<string, string> {
  const { status, amount, prize, gift_card } = order
  const money = Array.isArray(prize) ? undefined : prize.money
  if (type === 'power') {
    if (status !== 1 || money === undefined) return {}
    return {
      补贴联盟电费充值现金补贴: `+￥${bcadd(money, 0)}`,
      ...(gift_card && { 电费充值礼金卡优惠: `+￥${bcmul(money, 2)}` }),
    }
  }
  if (status !== 0 && status !== 1) return {}
  return {
    ...(money !== undefined &&
      (status ? { 补贴联盟话费充值现金补贴: `+￥${money}` } : { 补贴联盟话费充值最高补贴: `￥${money}` })),
    ...(gift_card && { 话费充值礼金卡优惠: `+￥${cardParts[Number(amount)] ?? '6.00'}` }),
  }
}
