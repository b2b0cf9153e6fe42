import type { ServerResponse } from 'node:http'
import { pageHead } from './http'
import type { World } from './world'

/** The last payment that the merchant's page can tell of: for value bought ahead, or at a counter. */
function lastPaid(world: World, page: string) {
  if (!page.startsWith('shopRecharge')) {
    const sale = world.sales.findLast(({ way, state }) => way === 'wechat' && state !== 'open')
    return sale && { number: sale.trade_no, amount: sale.real_price }
  }
  const isStored = (id: number) => world.orders.some(order => order.id === id && order.type === 'stored')
  const payment = world.payments.findLast(
    ({ way, state, orders }) => way === 'wechat' && state !== 'open' && orders.some(isStored),
  )
  return payment && { number: payment.pay_no, amount: payment.amount }
}

/** Stands in for the page on which WeChat Pay says that it has the money, with the merchant's own page in it. */
export function showPaid(world: World, query: URLSearchParams, response: ServerResponse) {
  const page = /^\w+$/.exec(query.get('page') ?? '')?.[0] ?? 'paymentweChatJieGuo'
  const paid = lastPaid(world, page)
  const known = new URLSearchParams({
    sub_mch_id: '1600000000',
    out_trade_no: paid?.number ?? '',
    check_code: 'sandbox',
  })
  response.writeHead(paid ? 200 : 404, { 'Content-Type': 'text/html; charset=utf-8' })
  response.end(paid ? draw(paid.amount, `/?${known}#/pages/${page}`) : '还没有微信支付的付款')
}

const draw = (amount: string, frame: string) => `${pageHead('微信支付')}
<style>
  body { max-width: 480px; margin: 0 auto; background: #fff; color: #1f1f1f; font: 16px/1.6 system-ui, sans-serif; text-align: center }
  header { padding: 28px 0 20px } header span { color: #07c160 } b { display: block; font-size: 32px }
  iframe { display: block; width: 100%; height: 0; border: 0 }
</style>
<header><span>✓ 支付成功</span><b>￥${amount}</b></header>
<iframe title="商家小票" src="${frame.replaceAll('&', '&amp;')}"></iframe>
<script>
  const frame = document.querySelector('iframe')
  addEventListener('message', ({ source, origin, data }) => {
    if (source !== frame.contentWindow || origin !== location.origin || typeof data !== 'string') return
    const { action, displayStyle, height, jumpOutUrl } = JSON.parse(data)
    // Heights are those of a screen of 750.
    if (action === 'onIframeReady' && displayStyle === 'SHOW_CUSTOM_PAGE')
      frame.style.height = (height * frame.clientWidth) / 750 + 'px'
    if (action === 'jumpOut' && /^https?:/.test(jumpOutUrl)) location.assign(jumpOutUrl)
  })
</script>
</html>`
