import { msg, switchTab } from '@/corvex'
import { useOnce } from '@/ui/forms/once'
import { noteAttempt, openAttempt } from '@/platform/attempts'
import { environment } from '@/platform/environment'
import { ask, whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { replacePage } from '@/platform/pages'
import { begun, pay } from '@/platform/payment'
import { call, mapReply, ok } from '@/platform/request'
import { withQuery } from '@/platform/url'
import { wait } from '@/platform/wait'
import { user } from '@/store/user'

const inWechat = environment === 'wechat'

const texts = {
  cancelled: inWechat ? '取消支付' : '支付失败',
  failed: '支付失败',
  unknown: '支付结果确认中，请勿重复支付',
  refused: '',
  before: '上一笔充值已成功，没有重复扣款',
}

/** A new order, and what to hand to the payment service. `uid` is the account that gets it all, if it is another one. */
async function begin(shop_id: string, goods_id: number, uid: string) {
  const order = await call('POST /shop_recharge/recharge', {
    ...{ shop_id, goods_id },
    ...(!inWechat && { uid }),
  })
  if (order.code !== 1) return order
  const { id: order_id, ordersn } = order.data
  const trade_type = inWechat ? 'T_JSAPI' : 'A_JSAPI'
  return mapReply(call('POST /shop_recharge/pay', { trade_type, order_id }), ({ pay_info }) => ({
    ordersn,
    pay_info,
  }))
}

/** Nothing without a clear answer. */
async function isPaid(ordersn: string) {
  const { code } = await call('GET /shop_recharge/payResult', { ordersn })
  return code === undefined ? undefined : code === 1
}

/** Sells value of a shop, once whatever happens to the answers: `const [buy, buying] = useStoredPurchase(shop_id)`. */
export function useStoredPurchase(shop_id: string) {
  /** An order keeps its number here until it is known whether it has been paid for. */
  const purchase = [`${user.id} value ${shop_id}`]

  const onTop = useOnTop()
  async function showPaid(ordersn: string, text = inWechat ? '支付成功' : '') {
    noteAttempt(purchase)
    if (!onTop()) return
    msg(text)
    if (!inWechat) return replacePage(withQuery('/pages/shopRechargeResultAli', { ordersn }))
    await wait(1000)
    if (onTop()) await switchTab('/pages/index')
  }

  const [buy, buying] = useOnce(async (goods_id: number, uid: string) => {
    const before = openAttempt(purchase)
    if (before) {
      if (await whileLoading('正在支付', isPaid(before))) return showPaid(before, texts.before)
      if (!(await ask('上一笔充值的支付结果还在确认中，要再充值一笔吗？'))) return
    }
    const reply = await begun(whileLoading('正在支付', begin(shop_id, goods_id, uid)))
    if (!ok(reply) || !onTop()) return
    const { ordersn, pay_info } = reply.data
    noteAttempt(purchase, ordersn, 30)
    const outcome = await pay(inWechat ? 'wxpay' : 'alipay', pay_info)
    // The money may have moved though the payment service couldn't say so.
    const paid = outcome === 'paid' || (await isPaid(ordersn))
    if (paid) return showPaid(ordersn)
    const unknown = outcome === 'unknown' || (outcome === 'failed' && paid === undefined)
    if (!unknown) noteAttempt(purchase)
    msg(texts[unknown ? 'unknown' : outcome])
  })

  // The page may have been left or started anew while somebody paid.
  const lost = openAttempt(purchase)
  if (lost) void isPaid(lost).then(paid => (paid && !buying.value ? showPaid(lost, texts.before) : undefined))

  return [buy, buying] as const
}
