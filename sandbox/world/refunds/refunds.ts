import Big from 'big.js'
import type { World } from '..'
import type { RefundStatus } from '../../../src/api/order'
import { refundChoices, type RefundApplication, type RefundWish } from '../../../src/api/refund'
import { freeShop } from '../../../src/api/shop'
import { chosenFrom, refuse } from '../../outcome'
import { arePictures } from '../../uploads'
import { tell } from '../chat/notices'
import { day, nextId, now } from '../clock'
import { wholeFen } from '../money/ledger'
import { sumOf } from '../money/sums'
import { mayMove, type Order, orderOf, type Row, wasSent } from '../orders/orders'
import { couriers } from '../orders/parcels'
import { paymentOf, refundRow } from '../orders/payments'
import type { Counters } from '../statistics'

export type State =
  'asked' | 'agreed' | 'refused' | 'judging' | 'returning' | 'paying' | 'failed' | 'refunded' | 'closed'

/** The only ways. */
const ways: Record<State, State[]> = {
  asked: ['asked', 'agreed', 'refused', 'paying', 'refunded', 'closed'],
  agreed: ['returning', 'refunded', 'closed'],
  refused: ['asked', 'judging', 'refunded', 'closed'],
  judging: ['agreed', 'refused', 'paying', 'refunded', 'closed'],
  returning: ['refused', 'paying', 'refunded', 'closed'],
  paying: ['refunded', 'failed'],
  failed: ['paying', 'refunded'],
  refunded: [],
  closed: [],
}

/** How the order's line names the case. */
const statuses: Record<State, RefundStatus> = {
  asked: 1,
  agreed: 2,
  refused: 5,
  judging: 1,
  returning: 1,
  paying: 1,
  failed: 1,
  refunded: 3,
  closed: 4,
}

export const refundStatus = ({ state }: Refund) => statuses[state]

type Party = 'buyer' | 'shop' | 'platform'

/**
 * Somebody wants their money back for a line of an order. Once the goods are sent there is one case for each,
 * whatever becomes of it.
 */
export interface Refund extends RefundWish {
  id: number
  user: number
  order: number
  row: number
  state: State
  /** When it last came into each state. */
  since: Partial<Record<State, number>>
  price: string
  refusal: string
  /** Closed while the shop still had the goods: whoever then never gets them can ask again. */
  withdrawn?: true
  /** What the goods go back with. */
  parcel: { courier: string; number: string }
  log: { id: number; by: Party; content: string; time: number }[]
}

export const refundById = (world: World, user: number, id: number | string) =>
  world.refunds.find(refund => refund.id === Number(id) && refund.user === user) ?? refuse('售后单不存在')

/** The case that counts for a line. */
export const refundFor = (world: World, row: number) =>
  world.refunds.find(refund => refund.row === row && !refund.withdrawn)

export function subjectOf(world: World, { order: id, row: line }: Pick<Refund, 'order' | 'row'>) {
  const order = world.orders.find(order => order.id === id)!
  return { order, row: order.rows.find(row => row.id === line)! }
}

export function move(world: World, refund: Refund, next: State, by: Party, content: string, at = now(world)) {
  if (!ways[refund.state].includes(next)) refuse('售后状态已更新，请查看最新进度')
  refund.state = next
  refund.since[next] = at
  refund.log.push({ id: nextId(world), by, content, time: at })
  const { order, row } = subjectOf(world, refund)
  if (next === 'closed' && !wasSent(order)) refund.withdrawn = true
  if (by === 'buyer') return
  tell(world, refund.user, 'order', '售后进度', `${row.title}：${content}`, {
    order: order.id,
    url: `/pages/user/refund/details?id=${refund.id}`,
  })
}

/** The freight comes back where nothing else was sent with it. */
const most = ({ rows }: Order, { actual_payment, freight_price }: Row) =>
  Big(actual_payment).plus(rows.length === 1 ? freight_price : 0)

type Wish = RefundWish & { price: string }

/** What is asked for, once it has been found to be possible. */
function checked(order: Order, row: Row, { price, images, refund_content, ...choices }: Wish): Wish {
  const { expressType, type, reason } = choices
  for (const [name, texts] of Object.entries(refundChoices))
    if (!texts[Number(choices[name as keyof typeof choices])]) refuse('请选择物流状态、退款类型和退款原因')
  if (type && !order.since.shipped) refuse('商品还未寄出，无需退货')
  const amount = wholeFen(price || 0, { refusal: '退款金额不正确', least: 0 })
  if (most(order, row).lt(amount)) refuse(`退款不能超过￥${most(order, row).toFixed(2)}元`)
  if (!arePictures(images)) refuse('图片无效，请重新上传')
  const words = String(refund_content).trim()
  return { expressType, type, reason, images, refund_content: words, price: amount.toFixed(2) }
}

const inWords = ({ type, reason, price }: Wish) =>
  `${refundChoices.type[type]}，退款金额￥${price}，原因：${refundChoices.reason[reason]}`

/**
 * Opens a case. The same application again, after a lost answer, brings the same one, also when the shop has
 * answered meanwhile.
 */
export function apply(world: World, user: number, application: RefundApplication) {
  const { order_id, order_type, goods, money, ...words } = application
  const order = orderOf(world, user, order_id, order_type)
  const row = order.rows.find(({ id }) => id === goods) ?? refuse('订单中没有这件商品')
  if (order.shop_id === freeShop) refuse('免费商城的商品不支持退款')
  const wish = checked(order, row, { ...words, price: money })
  const known = refundFor(world, row.id)
  if (known) {
    const same = Object.entries(wish).every(
      ([name, value]) => JSON.stringify(known[name as keyof Wish]) === JSON.stringify(value),
    )
    return same && known.state !== 'closed' ? known : refuse('该商品已申请过售后')
  }
  mayMove(order, 'refunded')
  // What was bought in a team can be given back until the end.
  if (order.type === 'goods' && order.since.received) refuse('订单已确认收货，不能再申请售后')
  const refund: Refund = {
    id: nextId(world),
    user,
    order: order.id,
    row: row.id,
    state: 'asked',
    since: {},
    refusal: '',
    parcel: { courier: '', number: '' },
    log: [],
    ...wish,
  }
  world.refunds.push(refund)
  move(world, refund, 'asked', 'buyer', `发起退款申请：${inWords(wish)}`)
  return refund
}

/** The shop answers anew. */
export function edit(world: World, refund: Refund, words: Wish) {
  const { order, row } = subjectOf(world, refund)
  const wish = checked(order, row, words)
  move(world, refund, 'asked', 'buyer', `修改退款申请：${inWords(wish)}`)
  Object.assign(refund, wish)
}

export function sendBack(world: World, refund: Refund, code: string, number: string) {
  if (!number.trim()) refuse('运单号不能为空')
  const { name } = chosenFrom(couriers, code, '请选择快递公司')
  move(world, refund, 'returning', 'buyer', `已寄出退货：${name} ${number.trim()}`)
  refund.parcel = { courier: name, number: number.trim() }
}

/** Where nothing has to come back any more, the money goes at once. */
export function agree(world: World, refund: Refund, by: Party = 'shop', at = now(world)) {
  if (refund.type && !refund.parcel.number)
    return move(world, refund, 'agreed', by, '同意退货，请尽快寄回商品', at)
  payBack(world, refund, by, at)
}

export function turnDown(world: World, refund: Refund, reason: string, by: Party = 'shop') {
  move(world, refund, 'refused', by, `拒绝退款：${reason}`)
  refund.refusal = reason
}

export function payBack(world: World, refund: Refund, by: Party = 'shop', at = now(world)) {
  move(world, refund, 'paying', by, '同意退款，款项将原路退回', at)
  const { way } = paymentOf(world, refund.order)!
  const outside = Number(refund.price) && (way === 'wechat' || way === 'alipay')
  if (!outside || world.paybacks === 'quick') settle(world, refund, at)
  else if (world.paybacks === 'failing') move(world, refund, 'failed', 'platform', '第三方支付退款失败', at)
}

/** Goods that never leave the shop cost nothing, however little was asked for, nor does the freight once none do. */
function unsentPrice({ rows }: Order, row: Row) {
  const isLast = rows.every(other => other === row || other.refunded !== undefined)
  return Big(row.actual_payment).plus(isLast ? sumOf(rows, ({ freight_price }) => freight_price) : 0)
}

function settle(world: World, refund: Refund, at: number) {
  const { order, row } = subjectOf(world, refund)
  if (!wasSent(order)) refund.price = unsentPrice(order, row).toFixed(2)
  const spent = refundRow(world, order, row, refund.price)
  const back = Big(refund.price).minus(spent)
  const facts = [
    '退款完成',
    back.gt(0) && `￥${back.toFixed(2)}已原路退回`,
    Number(row.redpacket_price) && `消费券￥${row.redpacket_price}已退回`,
    spent.gt(0) && `已扣除本单返还且已花掉的红包￥${spent.toFixed(2)}`,
  ]
  move(world, refund, 'refunded', 'platform', facts.filter(Boolean).join('，'), at)
}

const isOver = ({ state }: Refund) => !ways[state].length

/** Money may yet go back, without the buyer doing anything more. */
export const isOpen = (refund: Refund) => !isOver(refund) && refund.state !== 'refused'

/** Goods don't leave the shop while their buyer wants the money back: they would have both. */
export function mayLeave(world: World, { id }: Order) {
  if (world.refunds.some(refund => refund.order === id && isOpen(refund)))
    refuse('买家正在申请退款，请先处理售后')
}

/** What comes by itself after so many days in a state. */
const patience: Partial<Record<State, [days: number, act: typeof settle]>> = {
  asked: [3, (world, refund, at) => agree(world, refund, 'platform', at)],
  agreed: [7, (world, refund, at) => move(world, refund, 'closed', 'platform', '超时未退货，售后已关闭', at)],
  returning: [10, (world, refund, at) => payBack(world, refund, 'platform', at)],
  paying: [1, settle],
}

export const daysIn = (state: State) => patience[state]![0]

const dueTime = ({ state, since }: Refund) => since[state]! + (patience[state]?.[0] ?? Infinity) * day

/** Nobody has moved in time. */
export const lapse = (world: World, refund: Refund, at = now(world)) =>
  (patience[refund.state] ?? refuse('当前状态没有期限'))[1](world, refund, at)

/** The whole order has gone back, as when its team runs out, and all the money with it. */
function overtaken(world: World, refund: Refund) {
  const { order, row } = subjectOf(world, refund)
  if (order.state !== 'refunded' || row.refunded !== undefined) return
  refund.price = most(order, row).toFixed(2)
  move(world, refund, 'refunded', 'platform', `订单已退款，￥${refund.price}已退回`, order.since.refunded)
}

export function keepRefunds(world: World) {
  for (const refund of world.refunds) {
    if (!isOver(refund)) overtaken(world, refund)
    while (dueTime(refund) <= now(world)) lapse(world, refund, dueTime(refund))
  }
}

export const countRefunds: Counters = (world, user) => {
  const open = world.refunds.filter(refund => refund.user === user && !isOver(refund))
  return { order: { customer: open.length } }
}
