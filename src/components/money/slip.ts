import { refundChoices } from '@/api/refund'
import type { MoneyDetail, MoneyLog } from '@/api/wallet'
import { exactTime, money } from '@/corvex'

/** Channels of payment services and banks, by the names that the server gives them. */
const channels: Record<string, string> = {
  alipay: '支付宝',
  wechat: '微信',
  jssdk: '微信公众平台',
  ALIPAY: '支付宝',
  WECHAT: '微信',
  ICBC: '工商银行',
  ABC: '农业银行',
  PSBC: '邮储银行',
  CCB: '建设银行',
  CMB: '招商银行',
  BOC: '中国银行',
  COMM: '交通银行',
  SPDB: '浦发银行',
  GDB: '广发银行',
  CMBC: '民生银行',
  PAB: '平安银行',
  CEB: '光大银行',
  CIB: '兴业银行',
  CITIC: '中信银行',
}

const states = { created: '申请中', successed: '成功', rejected: '已拒绝' }
const refundTypes = ['无需退货', '退货退款']

/** What is shown of a movement: a heading with its amount, and facts by their names. */
interface Slip {
  title: string
  amount: string
  goods?: { id: number; image: string; title: string; difference: string; number: number; price: string }[]
  /** The case behind a refund. */
  refund?: number
  facts: Record<string, string | undefined>
}

const price = (amount: string) => `￥${money(amount)}`

type Log = Omit<MoneyLog, 'type'>
type Orders = Extract<MoneyDetail, unknown[]>
type With<Field extends string> = Extract<MoneyDetail, Record<Field, unknown>>

const balances = (log: Log) => ({ 变动后: price(log.after), 变动前: price(log.before) })

const orderSlip = (
  log: Log,
  { shop, goods, pay, paymenttime_text, createtime_text }: Orders[number],
): Slip => ({
  title: shop.shopname,
  amount: `-${pay.price}`,
  goods,
  facts: {
    订单号: pay.order_no,
    交易号: pay.pay_no,
    订单价格: price(pay.order_price),
    支付方式: log.memo,
    交易订单号: pay.trade_no,
    实际支付: price(pay.actual_payment),
    支付时间: paymenttime_text,
    快递费: price(pay.freight_price),
    优惠金额: price(pay.discount_price),
    总金额: price(pay.total_amount),
    交易时间: createtime_text,
  },
})

const topUpSlip = (log: Log, { orderid, paytype, memo }: With<'paytype'>): Slip => ({
  title: log.memo,
  amount: `+${log.money}`,
  facts: {
    状态: '充值成功',
    订单号: orderid,
    支付类型: channels[paytype],
    交易号: memo,
    ...balances(log),
    充值时间: exactTime(log.createtime),
  },
})

const withdrawalSlip = (log: Log, detail: With<'handingfee'>): Slip => ({
  title: log.memo,
  amount: log.money,
  facts: {
    状态: `提现${states[detail.status]}`,
    提现金额: price(detail.money),
    服务费: price(detail.handingfee),
    转账时间: detail.status === 'successed' && detail.transfertime ? exactTime(detail.transfertime) : '',
    拒绝理由: detail.status === 'rejected' ? detail.memo : '',
    类型: channels[detail.type],
    账号: detail.account,
    交易号: detail.orderid,
    ...balances(log),
    提交时间: exactTime(log.createtime),
  },
})

const refundSlip = (log: Log, { refund, ...order }: With<'refund'>): Slip => ({
  title: log.memo,
  amount: Number(log.money) > 0 ? `+${log.money}` : log.money,
  refund: refund.id,
  facts: {
    商家: order.shop.shopname,
    订单号: order.order_no,
    下单时间: order.createtime_text,
    支付时间: order.paymenttime_text,
    退款金额: price(refund.price),
    退款类型: refundTypes[refund.type ?? 0],
    退款理由: refundChoices.reason[refund.reason ?? 0],
    创建时间: exactTime(refund.createtime),
    退款时间: exactTime(refund.completetime),
  },
})

/** A payment may have been for several orders; whatever else there is has one slip. */
export function slipsOf(log: Log, detail: MoneyDetail): Slip[] {
  if (Array.isArray(detail)) return detail.map(order => orderSlip(log, order))
  if ('paytype' in detail) return [topUpSlip(log, detail)]
  if ('handingfee' in detail) return [withdrawalSlip(log, detail)]
  if ('refund' in detail) return [refundSlip(log, detail)]
  const { memo, money, after, before, updatetime } = detail
  return [
    { title: memo, amount: money, facts: { 变动后: price(after), 变动前: price(before), 时间: updatetime } },
  ]
}
