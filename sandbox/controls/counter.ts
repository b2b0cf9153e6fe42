/*
 * Covers the counter of a physical store: two deeds report its sales and review its goods, and
 * countersPage draws an HTML page for trying out payments. For each store the page makes two
 * codes, one per model, and wraps each SVG in a link to the address it encodes, so that it can be
 * scanned or clicked. The tables of page names below become rows of links through one helper.
 */
import encode from 'qr'
import { codeLink } from '../counterCodes'
import { pageHead } from '../http'
import { refuse } from '../outcome'
import type { World } from '../world'
import { storeOf, takings } from '../world/counter/sales'
import { goodsOf } from '../world/merchants/storeGoods'
import { deed } from './deed'

/**
 * The fields of a sale are picked by name, so whatever else a sale holds stays out of the reply.
 */
export const counterDeeds = {
  takings: deed('门店扫码收款', { shop: 101 }, (world, { shop }) => ({
    shopname: storeOf(world, shop).shopname,
    sales: takings(world, shop).map(({ way, price, real_price, red_money, common_money }) => ({
      ...{ way, price, real_price, red_money, common_money },
    })),
  })),
  reviewStoreGoods: deed(
    '审核门店最新提交的商品（通过或下架）',
    { shop: 4, approved: true },
    (world, { shop, approved }) => {
      // A missing or zero status means waiting. Both verdicts set one, so calling again moves on
      // to the next older goods.
      const goods = goodsOf(world, shop).findLast(({ status }) => !status) ?? refuse('没有待审核的商品')
      goods.status = approved ? 1 : 2
    },
  ),
}

const cashiers = {
  微信: 'paymentWechat',
  支付宝: 'paymentAlipay',
  支付宝组合支付: 'paymentAlipay2',
  '微信 V5': 'paymentWechat5',
  '支付宝 V5': 'paymentAlipay5',
  微信活动: 'paymentWechatAct',
  支付宝活动: 'paymentAlipayAct',
  每日领取: 'paymentWechatAct2',
  应用内消费券: 'paymentJiFen',
}

const framed = {
  结果页: 'paymentweChatJieGuo',
  变体: 'paymentweChatJieGuo1',
  旧版: 'TpaymentweChatJieGuo',
  活动: 'paymentweChatJieGuoAct',
  储值: 'shopRechargeResultWx',
}

/**
 * The caller decides the address: for store 4, the entry 微信 becomes a link to
 * /#/pages/paymentWechat?shopId=4, while the entries of framed go through /outside/wxpay.
 */
const links = (list: Record<string, string>, address: (page: string) => string) =>
  Object.entries(list)
    .map(([name, page]) => `<a href="${address(page)}">${name}</a>`)
    .join('\n')

/** Both codes on the counter of each store, and every cashier for those who have no phone at hand. */
export const countersPage = (world: World, origin: string) => `${pageHead('收款码')}
<style>
  body { max-width: 960px; margin: 0 auto; padding: 16px; background: #f6f6f6; color: #1f1f1f; font: 15px/1.6 system-ui, sans-serif }
  main { display: grid; grid-template-columns: repeat(auto-fill, minmax(290px, 1fr)); gap: 12px }
  section { padding: 16px; border-radius: 12px; background: #fff } h1 { font-size: 20px } h2 { margin: 0; font-size: 16px }
  a { display: inline-block; margin-right: 10px; color: #fe5400; text-decoration: none } svg { width: 120px; height: 120px }
</style>
<h1>收款码</h1>
<p>用微信或支付宝扫码，或直接打开各收银台。付款之后：${links(framed, page => `/outside/wxpay?page=${page}`)}（在微信支付的页面里）</p>
<main>${world.stores
  .map(({ id, shopname }) => {
    const codes = ([1, 2] as const)
      .map(model => codeLink(origin, id, model))
      .map(code => `<a href="${code}">${encode(code, 'svg')}</a>`)
    return `<section><h2>${shopname}</h2>${codes.join('')}<br>${links(cashiers, page => `/#/pages/${page}?shopId=${id}`)}</section>`
  })
  .join('')}</main>
</html>`
