import type { IncomingMessage, ServerResponse } from 'node:http'
import type { World } from './world'
import { signedIn } from './world/people/sessions'
import { pageHead } from './http'
import { showPaid } from './payframe'

interface Site {
  title: string
  line: string
  icon: string
  /** What it offers: picture, name, a few words. */
  offers: [icon: string, name: string, words: string][]
  /** Leads on to an edition of the app, in a window of its own. */
  edition?: string
  /** Refuses to be shown inside of another page. */
  alone?: true
}

/** The web sites around the app, by their path. */
const sites: Record<string, Site> = {
  official: {
    title: 'Dovena官网',
    line: '打折于民，还利于商',
    icon: 'department-store',
    offers: [
      ['shopping-bags', '消费有回报', '每一笔消费都有红包和补贴'],
      ['handshake', '商家零成本入驻', '一个收款码，带来更多回头客'],
      ['shield', '放心购物', '正品保障，不满意可以退'],
    ],
  },
  business: {
    title: 'zodo',
    line: '商家经营软件',
    icon: 'rocket',
    offers: [
      ['bar-chart', '经营数据', '每天的收款和客流，一眼看清'],
      ['receipt', '收款流水', '每一笔都有记录'],
      ['busts-in-silhouette', '会员管理', '老顾客常回来'],
    ],
    edition: '/#/pages/shangwu/index',
  },
  shangwu: {
    title: '商务版',
    line: '为经营者准备的 Dovena',
    icon: 'briefcase',
    offers: [
      ['department-store', '我的门店', '客流和收款，一眼看清'],
      ['handshake', '合作伙伴', '互相介绍顾客，一起受益'],
    ],
  },
  alliance: {
    title: '联盟商城商家后台',
    line: '请在电脑浏览器中打开',
    icon: 'laptop',
    offers: [
      ['package', '商品管理', '上架、改价、改库存'],
      ['delivery-truck', '订单发货', '打单、发货、处理售后'],
      ['bar-chart', '经营数据', '访客和成交，一眼看清'],
    ],
  },
  game: {
    title: '赏金令',
    line: '完成任务，领取赏金',
    icon: 'trophy',
    offers: [
      ['fishing-pole', '喂鱼一次', '赏金 +5'],
      ['sparkles', '连续登录三天', '赏金 +20'],
      ['busts-in-silhouette', '与好友组队', '赏金 +50'],
    ],
  },
  promotion: {
    title: '限时好物',
    line: '合作平台精选，每天更新',
    icon: 'fire',
    offers: [
      ['watermelon', '产地西瓜', '整箱包邮'],
      ['roll-of-paper', '家用抽纸', '第二件半价'],
    ],
    alone: true,
  },
  deal: {
    title: '领券下单',
    line: '优惠券已放进您的卡包',
    icon: 'admission-tickets',
    offers: [['shopping-bags', '立即购买', '到手价已减']],
    alone: true,
  },
  consent: {
    title: '拼多多授权',
    line: '同意后，就能看到优惠商品',
    icon: 'handshake',
    offers: [['shield', '只用于返利', '随时可以取消授权']],
    alone: true,
  },
  refuel: {
    title: '附近加油站',
    line: '选站、选油枪，在线付款',
    icon: 'fuel-pump',
    offers: [
      ['round-pushpin', '东风南路加油站', '92号汽油 每升直降0.5元'],
      ['round-pushpin', '商务外环加油站', '95号汽油 每升直降0.6元'],
    ],
    alone: true,
  },
  takeaway: {
    title: '外卖红包',
    line: '领了再点，更省一点',
    icon: 'takeout-box',
    offers: [
      ['steaming-bowl', '正餐红包', '满30减8'],
      ['bubble-tea', '下午茶红包', '满20减5'],
    ],
    alone: true,
  },
  taxi: {
    title: '打车',
    line: '现在出发',
    icon: 'taxi',
    offers: [['ticket', '快车券', '立减6元']],
    alone: true,
  },
  saver: {
    title: '特惠打车',
    line: '一口价，不绕路',
    icon: 'automobile',
    offers: [['ticket', '特惠券', '立减8元']],
    alone: true,
  },
  driver: {
    title: '代驾',
    line: '喝了酒，叫代驾',
    icon: 'key',
    offers: [['ticket', '代驾券', '立减15元']],
    alone: true,
  },
  journeys: {
    title: '酒店机票',
    line: '特价每天更新',
    icon: 'airplane',
    offers: [['hotel', '湖畔客栈', '连住两晚九折']],
    alone: true,
  },
  'update/update.html': {
    title: '更新 DovenaKTZ',
    line: '下载最新版本，体验更流畅',
    icon: 'rocket',
    offers: [
      ['mobile-phone', 'iPhone', '前往应用商店更新'],
      ['robot', '安卓手机', '下载安装包后点击安装'],
    ],
  },
}

export async function serveOutside(world: World, request: IncomingMessage, response: ServerResponse) {
  const { pathname, searchParams } = new URL(request.url ?? '', 'http://sandbox')
  const path = pathname.slice('/outside/'.length)
  if (path === 'wxpay') return showPaid(world, searchParams, response)
  const site = Object.hasOwn(sites, path) ? sites[path] : undefined
  response.writeHead(site ? 200 : 404, {
    'Content-Type': 'text/html; charset=utf-8',
    ...(site?.alone && { 'X-Frame-Options': 'DENY' }),
  })
  const player = signedIn(world, searchParams.get('token') ?? '')?.nickname
  response.end(site ? draw(site, player) : '页面不存在')
}

const picture = (icon: string) => `<img src="/cdn/demo/face/${icon}.svg" alt="">`

const draw = ({ title, line, icon, offers, edition }: Site, player?: string) => `${pageHead(title)}
<style>
  body { margin: 0; background: #f6f6f6; color: #1f1f1f; font: 15px/1.5 system-ui, 'Noto Sans CJK SC', sans-serif }
  header { padding: 48px 24px 72px; background: linear-gradient(135deg, #ff7a3d, #fa2c19); color: #fff; text-align: center }
  header img { width: 88px; border-radius: 28px } h1 { margin: 16px 0 4px; font-size: 26px } p { margin: 0; opacity: .85 }
  ul { margin: -40px 16px 24px; padding: 0; list-style: none }
  li { display: grid; grid-template: auto auto / 52px 1fr; column-gap: 14px; margin-bottom: 12px; padding: 16px; border-radius: 14px; background: #fff }
  li img { grid-row: span 2; width: 52px; border-radius: 14px } li span { color: #999; font-size: 13px }
  footer { text-align: center } a { color: #fe5400; text-decoration: none }
</style>
<header>${picture(icon)}<h1>${title}</h1><p>${player ? `欢迎回来，${player.replace(/[<&]/g, '')}` : line}</p></header>
<ul>${offers.map(([icon, name, words]) => `<li>${picture(icon)}<b>${name}</b><span>${words}</span></li>`).join('')}</ul>
<footer>${edition ? `<p><a href="${edition}" target="_blank">打开商务版</a></p>` : ''}<a href="/outside/update/update.html">下载 DovenaKTZ</a></footer>
</html>`
