import Big from 'big.js'
import type { World } from '..'
import type { BillOrder } from '../../../src/api/bills'
import { refuse } from '../../outcome'
import { tell } from '../chat/notices'
import { day, now, timeText } from '../clock'
import { balance, book } from '../money/ledger'
import { type Order, place } from '../orders/orders'
import { payBack, refund } from '../orders/payments'
import { type BillKind, billKinds } from './kinds'

/** What somebody has ordered for a phone or a meter. */
export interface BillSubject {
  /** The number of either. */
  account: string
  amount: string
  /** What the gift card pays of it, once the rest has come. */
  saving: string
  /** What the platform gives for it, once it has arrived. */
  subsidy: string
  /** How much has arrived in the end; nothing is known while it is on its way. */
  arrived?: string
  /** When that was known. */
  settled?: number
}

/** The amounts on offer: what is to pay without the gift card (`price`) and with it (`reduced`). */
export const billGoods = (kind: BillKind) =>
  billKinds[kind].amounts.map(amount => {
    const saving = billKinds[kind].saving(amount)
    const price = Big(amount).toFixed(2)
    return { id: amount, price, saving, reduced: Big(price).minus(saving).toFixed(2) }
  })

/** The card pays its whole part or none. */
export const cardPays = (world: World, user: number, kind: BillKind, saving: string) =>
  Big(balance(world, user, billKinds[kind].card)).gte(saving)

export function orderBill(
  world: World,
  user: number,
  type: BillKind,
  { account, product, withCard }: { account: string; product: unknown; withCard: boolean },
) {
  const goods = billGoods(type).find(({ id }) => id === Number(product)) ?? refuse('充值金额不存在')
  if (withCard && !cardPays(world, user, type, goods.saving)) refuse('礼金卡余额不足，请重新选择充值金额')
  const about: BillSubject = {
    account,
    amount: goods.price,
    saving: withCard ? goods.saving : '0.00',
    subsidy: billKinds[type].subsidy(goods.id),
  }
  const title = `${billKinds[type].name}充值${goods.id}元`
  return place(world, { type, about, user, title, pay: { price: withCard ? goods.reduced : goods.price } })
}

/** The money has come, and the card adds its part. It may have paid for something else meanwhile: then all goes back. */
export function payByCard(world: World, order: Order<BillKind>) {
  const { user, type, title, about, order_no: ref } = order
  if (!Number(about.saving)) return
  if (!cardPays(world, user, type, about.saving)) return settleBill(world, order, 0)
  const { card: account } = billKinds[type]
  book(world, { user, account, amount: `-${about.saving}`, kind: 'order', title, ref })
}

const isUnderway = ({ state, about }: Order<BillKind>) => state === 'done' && about.arrived === undefined

export const isBill = (order: Order): order is Order<BillKind> => Object.hasOwn(billKinds, order.type)

export const isBillUnderway = (order: Order) => isBill(order) && isUnderway(order)

/** What it costs in the end: for what doesn't arrive, the money goes back. */
export const billCost = ({ pay: { price }, about: { arrived, amount } }: Order<BillKind>) =>
  Big(price)
    .times(arrived ?? amount)
    .div(amount)
    .round(2)

/** A share of it has arrived, all (1) or nothing. What hasn't goes back, to the card as well. */
export function settleBill(world: World, order: Order<BillKind>, share: number) {
  const { user, type, title, about, order_no: ref } = order
  if (about.arrived !== undefined) refuse('这笔充值已经有结果了')
  if (!(share >= 0 && share <= 1) || (share % 1 && !billKinds[type].inParts)) refuse('到账比例不正确')
  about.arrived = Big(about.amount).times(share).toFixed(2)
  about.settled = now(world)
  if (share === 1) {
    const subsidy = { account: 'subsidy_score_money', amount: about.subsidy, kind: 'subsidy' } as const
    book(world, { user, ...subsidy, title: `${title}补贴`, ref })
    return tell(world, user, 'notice', '充值成功', `${title}已到账，账户 ${about.account}。`)
  }
  if (share === 0) refund(world, order)
  else {
    payBack(world, order, Big(order.pay.price).minus(billCost(order)))
    const saving = Big(1).minus(share).times(about.saving).round(2)
    if (saving.gt(0))
      book(world, {
        user,
        account: billKinds[type].card,
        amount: saving,
        kind: 'order',
        title: '部分到账退回',
        ref,
      })
  }
  const came = share ? `到账￥${about.arrived}，其余` : '没有成功，'
  tell(world, user, 'notice', share ? '部分到账' : '充值失败', `${title}${came}款项已原路退回。`)
}

/** How long a bill may take. */
const patience = 3 * day

/** What nobody has heard of by then hasn't arrived. */
export function keepBills(world: World) {
  for (const order of world.orders)
    if (isBill(order) && isUnderway(order) && order.since.paid! + patience <= now(world))
      settleBill(world, order, 0)
}

/** Orders that nobody has paid for in time are gone. */
export const billsOf = (world: World, user: number, order_type?: string) =>
  world.orders
    .filter(isBill)
    .filter(order => order.user === user && billKinds[order.type].order_type === order_type)
    .filter(({ state }) => state !== 'closed')
    .reverse()

/** 0 on its way, 1 arrived, 2 failed, 3 arrived in part. */
export function billStatus({ about: { arrived, amount } }: Order<BillKind>) {
  if (arrived === undefined) return 0
  if (!Number(arrived)) return 2
  return arrived === amount ? 1 : 3
}

export function billRow(order: Order<BillKind>): BillOrder {
  const { order_no, state, since, about } = order
  const status = billStatus(order)
  return {
    order_sn: order_no,
    mobile: about.account,
    createtime: timeText(since.unpaid!),
    pay_status: state === 'unpaid' ? 0 : 1,
    status,
    amount: about.amount,
    real_money: about.arrived ?? '0.00',
    prize: status < 2 ? { money: about.subsidy } : [],
    gift_card: Number(about.saving) ? 1 : 0,
  }
}
