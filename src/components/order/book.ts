import type { Paged } from '@/api'
import type { Address } from '@/api/address'
import type { Order, OrderState } from '@/api/order'
import { msg, to } from '@/corvex'
import { wasDone } from '@/ui/forms/surely'
import { rowsOf, usePagedList, useTabLists } from '@/ui/lists/paged'
import { now } from '@/platform/clock'
import { ask, type Question, whileLoading } from '@/platform/feedback'
import { isConfirming } from '@/platform/charge'
import { onShow, repeatWhileShown } from '@/platform/page'
import { call, isLost, mapReply, type Reply } from '@/platform/request'
import { storage } from '@/platform/storage'
import { refreshUser } from '@/store/user'
import { commentOrder, type OrderKind } from './kind'
import { loadOrders } from './load'
import { asMall, asPaid } from './states'

/** An order, with the moment from which it is no longer paid for. */
export type Listed = Order & { deadline: number }

const tabs = {
  goods: ['全部', '待支付', '待发货', '待收货', '待评论'],
  groups: ['全部', '待支付', '待成团', '待发货', '待收货', '待评论'],
}

const services = { goods: '/corvex/order', groups: '/corvex/groups/order' } as const

type Deed = 'cancel' | 'del' | 'confirm'

/** The last minute belongs to those who are paying already. */
const reserve = 60

/** Only the server knows how long a group buy waits. */
const deadlineOf = ({ canceltime }: Order, kind: OrderKind) =>
  kind === 'groups' ? Infinity : now() + (canceltime - reserve) * 1000

/** An order keeps region and street in one text, and not which address of the book that was. */
const isSentTo = ({ address: kept }: Order, { name, mobile, city, district, address }: Address) =>
  kept.name === name &&
  kept.mobile === mobile &&
  kept.address.endsWith([city, district, address].filter(Boolean).join('/'))

const load = (kind: OrderKind, state: number, page: number): Promise<Reply<Paged<Listed>>> =>
  mapReply(call(`GET ${services[kind]}/getOrderList`, { state, page }), found => ({
    ...found,
    data: rowsOf(found)
      .filter(order => !state || order.state === state)
      .map(order => ({
        ...asPaid(kind === 'groups' ? asMall(order) : order),
        deadline: deadlineOf(order, kind),
      })),
  }))

/** One's orders, a list for each tab, and what one does with them. */
export function useOrders(state: string | undefined, kind: OrderKind = 'goods') {
  const names = tabs[kind]
  const service = services[kind]
  const { current, lists, refresh } = useTabLists(
    names.map((_, state) => usePagedList(page => load(kind, state, page))),
    Number(state) in names ? Number(state) : 0,
  )

  /** The same order may stand in several lists. */
  function set(id: number, state: OrderState) {
    for (const [tab, { items, noteGone }] of lists.entries()) {
      const order = items.find(order => order.id === id)
      if (!order) continue
      order.state = state
      if (tab) noteGone()
    }
  }
  const drop = (id: number, from = lists) =>
    from.forEach(list => (list.items = list.items.filter(order => order.id !== id)))

  function closed(id: number) {
    set(id, 7)
    drop(id, [lists[1]!])
  }

  /** Where the answer got lost, the order tells. One that was deleted stands in no list any more. */
  async function isDone(deed: Deed, id: number) {
    if (deed === 'del') {
      await refresh()
      return lists.every(({ items }) => items.every(order => order.id !== id))
    }
    const found = await loadOrders(String(id), kind)
    return found.code === 1 && (deed === 'cancel' ? [7] : [4, 6]).includes(found.data[0]!.state)
  }

  /**
   * Asks the server to do it; then it shows, also in the badges. A refusal may tell that the order has moved on. What
   * can't be made good takes a second tap, and nobody is told to try again what was done: the next order has moved up.
   */
  const action =
    (deed: Deed, show: (id: number) => void, question?: Question) =>
    async ({ id, state, order_no }: Order) => {
      // It may have been paid for in another tab since.
      if (state === 1 && isConfirming(order_no)) return refresh()
      if (question && !(await ask(question))) return
      const asked = call(`POST ${service}/${deed}Order`, { id })
      const done = wasDone(asked, () => isDone(deed, id))
      if (await whileLoading('请稍后', done)) show(id)
      // It may be gone, unheard of: the next one would move up below a finger that tries again.
      else if (!isLost(await asked)) void refresh()
      void refreshUser()
    }

  /** Cancels what nobody has paid for in time. Is there anything left to ask? */
  async function close(late: Listed) {
    // Somebody may have put the phone's clock right, or have paid in another tab: the server tells how long is left.
    const found = await renew(late)
    if (found.code !== 1) return isLost(found)
    if (found.data.state !== 1 || found.data.deadline > now()) return true
    const reply = await call(`POST ${service}/cancelOrder`, { id: late.id })
    if (reply.code === 1) closed(late.id)
    else if (!isLost(reply)) await refresh()
    void refreshUser()
    return isLost(reply)
  }
  closeInTime(() => lists.flatMap(({ items }) => items), close)

  // What was paid for moves on as soon as the server hears of it.
  repeatWhileShown(
    () => Promise.all(lists[current.value]!.items.filter(({ state }) => !state).map(renew)),
    5000,
  )

  /** Shows how an order stands by now. The lists keep their places unless it has moved on. */
  async function renew({ id, state }: Order) {
    const reply = await mapReply(loadOrders(String(id), kind), ([order]): Listed => ({
      ...order!,
      deadline: deadlineOf(order!, kind),
    }))
    if (reply.code !== 1) return reply
    if (reply.data.state !== state) await refresh()
    // One that is being confirmed is asked for again and again, and a slow list would start anew with each change.
    else if (state)
      for (const { items } of lists)
        for (const order of items)
          // It may have been cancelled or confirmed here meanwhile.
          if (order.id === id && order.state === state) Object.assign(order, reply.data)
    return reply
  }

  /** What was tapped last may change on the pages that it leads to. */
  let touched: Order | undefined
  let away: { to: 'pay' | 'comment'; id: number } | undefined
  onShow(() => {
    const commented = storage.get('orderStatus')
    storage.remove('orderStatus')
    if (away?.to === 'pay') void refresh()
    else if (away && commented) set(away.id, 6)
    else if (touched) void renew(touched)
    away = touched = undefined
  })

  return {
    names,
    current,
    lists,
    cancel: action('cancel', closed, {
      content: kind === 'goods' ? '确定取消订单？' : '确定取消拼团？',
      confirmText: '确定取消',
      cancelText: '再想想',
    }),
    remove: action('del', drop, { content: '删除后无法恢复，确定删除订单？', confirmText: '删除' }),
    confirm: action(
      'confirm',
      id => {
        set(id, 4)
        void refresh([lists.at(-1)!])
      },
      {
        content: kind === 'goods' ? '请收到商品并检查后再确认，确认后不能再申请退款' : '请收到商品后再确认',
        confirmText: '确认收货',
      },
    ),
    touch: (order: Order) => void (touched = order),
    pay({ id, order_no }: Order) {
      away = { to: 'pay', id }
      return to('/pages/user/money/pay', { order_id: id, order_type: kind, order_sn: order_no })
    },
    comment(order: Order) {
      away = { to: 'comment', id: order.id }
      return commentOrder(order)
    },
    async changeAddress(address_id: number, id: string, chosen: Address) {
      const asked = call(`POST ${service}/editOrderAddress`, { id: Number(id), address_id })
      // The list shows no address: whoever heard that it had failed would expect the parcel at the old one.
      const isThere = async () => {
        const found = await loadOrders(id, kind)
        return found.code === 1 && isSentTo(found.data[0]!, chosen)
      }
      if (await whileLoading('正在提交新地址', wasDone(asked, isThere))) msg('地址修改成功')
    },
  }
}

export type Orders = ReturnType<typeof useOrders>

/** Time runs only while the page shows: no order is closed while somebody pays for it on the next page. */
function closeInTime(orders: () => Listed[], close: (late: Listed) => Promise<boolean>) {
  const asked = new Set<number>()
  repeatWhileShown(async () => {
    const late = orders().find(
      ({ id, state, deadline }) => state === 1 && deadline <= now() && !asked.has(id),
    )
    if (!late) return
    asked.add(late.id)
    // What was refused once would be again. What got lost is asked for until the network is back.
    if (await close(late)) setTimeout(() => asked.delete(late.id), 3000)
  }, 1000)
}
