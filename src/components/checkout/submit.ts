import type { PayableOrder } from '@/api/pay'
import { coveredType, paymentFor, settleCovered, showPaid } from '@/components/order/paid'
import { money, msg } from '@/corvex'
import { bcadd, bcsub } from '@/corvex/sums'
import { useOnce } from '@/ui/forms/once'
import { noteAttempt, openAttempt } from '@/platform/attempts'
import { now } from '@/platform/clock'
import { ask } from '@/platform/feedback'
import { useOnTop, usePage } from '@/platform/page'
import { replacePage } from '@/platform/pages'
import { isLost, isTurnedAway, ok } from '@/platform/request'
import { storage } from '@/platform/storage'
import { withQuery } from '@/platform/url'
import { cart } from '@/store/cart'
import type { Checkout } from './checkout'
import { namesOf } from './terms'

/** For how many minutes an order waits to be paid for. */
const minutes = 30

/** Places one order a shop and leads on to paying for them. */
export function useSubmit(
  { terms, choices, notes, priced, renew, renewUser, isFree }: Checkout,
  { fromCart = false } = {},
) {
  const onTop = useOnTop()
  const wanted = () => namesOf(terms)
  /** When the shopper set out to buy this. Another tab, or the way back, may hold the same checkout. */
  const { at = now() } = usePage<'at'>().query
  const isOrdered = () => wanted().some(name => Number(storage.get('corvex:ordered')?.[name]) > Number(at))

  async function showOrders() {
    if (fromCart) cart.unchoose(terms.skus)
    if (onTop()) await replacePage(terms.orders)
    // Who couldn't get there hasn't seen them yet.
    if (!onTop()) noteAttempt(wanted())
  }

  /** Nobody orders the same goods twice without knowing it. */
  async function recall(content: string) {
    if (await ask({ content, confirmText: '查看订单', cancelText: '继续下单' })) await showOrders()
  }
  // The page was left or loaded anew before it heard what came of them.
  if (openAttempt(wanted())) void recall('您刚才提交的订单还没有收到结果，可能已经生成')

  /**
   * Without an answer nobody knows whether the orders are there. The same words again bring the same orders, and other
   * words with the same token none, so the token is kept until there is an answer.
   */
  async function place(earlier?: string) {
    const things = wanted()
    const token = earlier ?? priced.token
    const shops = priced.shops.map(shop => ({ ...shop, remarks: notes[shop.shop_id] }))
    const send = terms.place({ ...priced, shops, token }, choices)
    for (let lost = Boolean(earlier); ; lost = true) {
      noteAttempt(things, token, minutes)
      const reply = await send()
      // Who is turned away now may have been let in before.
      if (reply.code !== undefined || (isTurnedAway(reply) && !lost)) noteAttempt(things)
      if (reply.code !== undefined || isTurnedAway(reply) || !onTop()) return reply
      const again = { content: '网络不给力，订单可能已经提交', confirmText: '重试', cancelText: '查看订单' }
      if (!(await ask(again))) return void showOrders()
    }
  }

  /** An earlier order may cost something else than what is shown by now, as without a coupon. */
  function agrees(orders: PayableOrder[], shown: string | 0) {
    const price = orders.reduce((sum, order) => bcadd(sum, order.price), '0')
    if (!Number(bcsub(price, shown))) return true
    const content = `您刚才已经提交过订单，应付￥${money(price)}，不是现在显示的￥${money(shown)}`
    return ask({ title: '订单金额不同', content, confirmText: '去付款', cancelText: '查看订单' })
  }

  /** Deductions have covered everything. Whether that holds, the order's page tells. */
  async function settle(orders: PayableOrder[], token: string) {
    const reply = await settleCovered(orders, token)
    // Whoever turns back, now or before its page is there, doesn't take a lost answer for an order that isn't there.
    if (!onTop() || isLost(reply))
      msg(`订单已提交，请在“我的 – ${terms.ordersName}”中${reply.code === 0 ? '支付' : '查看'}`)
    else ok(reply)
    if (onTop())
      await showPaid({ ...paymentFor(orders), order_type: coveredType(orders) }, orders, isFree.value)
  }

  return useOnce(async () => {
    const { totals, address } = priced
    const earlier = openAttempt(wanted())
    // What an earlier try has ordered is covered, though less may be left by now.
    const objection = earlier ? undefined : terms.objection?.(priced, choices)
    if (objection) return msg(objection, 3000)
    if (!totals.allnum || totals.allsub === 0 || Number(totals.allsub) < 0) return msg('订单异常')
    if (!choices.type && !address.id) return msg('请填写地址')

    if (!earlier && isOrdered()) {
      const content = '其中有您已经下单的商品，要再下一单吗？'
      if (!(await ask({ content, confirmText: '再下一单', cancelText: '查看订单' }))) return showOrders()
    }
    const reply = await place(earlier)
    if (!reply) return
    if (earlier && reply.code === 0) {
      reply.told = true
      await recall(reply.msg)
    }
    if (!ok(reply)) return reply.code === 0 && renew()
    storage.set('corvex:ordered', {
      ...storage.get('corvex:ordered'),
      ...Object.fromEntries(wanted().map(name => [name, now()])),
    })
    if (fromCart) cart.drop(terms.skus)
    const { token: payment, list } = reply.data
    if (earlier && !(await agrees(list, totals.allsub))) return showOrders()
    if (list.every(order => !Number(order.price))) return settle(list, payment)
    void renewUser()
    if (!onTop()) return msg(`订单已提交，请在“我的 – ${terms.ordersName}”中支付`)
    // The way back leads to the orders that are there now: from here they would be placed once more.
    const cashier = { token: payment, data: list, isFree: isFree.value }
    await replacePage(withQuery('/pages/user/money/pay', cashier), terms.orders)
  })
}
