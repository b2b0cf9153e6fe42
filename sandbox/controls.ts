/*
 * Changes the sandbox's world from outside the app: a GET shows a page of forms or the list of
 * codes, and any other method runs the deed named in the path. A deed pairs a title and default
 * fields with a function; serveControls lays the request's JSON over the defaults, calls the
 * function and replies with its result. Deeds change the world in place or set switches, some of
 * which other deeds read, as pay does with noticeDelay. A deed that can't go on calls refuse, and
 * an Outcome caught by serveControls becomes an error reply.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Frame } from '../src/api/frames'
import { isMobile } from '../src/forms/rules'
import { newestAnswer } from './captcha'
import { deliver } from './connections'
import { say } from './frames/chat'
import { jsonOf, reply } from './http'
import { Outcome, refuse } from './outcome'
import { controlsPage } from './controls.page'
import { type Override, switchesOf } from './switches'
import { seedWorld, type World } from './world'
import { day, passTime } from './world/clock'
import { goodsById } from './world/goods/goods'
import { book } from './world/money/ledger'
import { deliver as deliverParcel, move, type Order, ship, verify } from './world/orders/orders'
import { announce, type Campaign } from './world/site/news'
import { receive, refund } from './world/orders/payments'
import { payOut, payoutFrame, type Payout } from './world/money/payouts'
import { join, personByMobile } from './world/people/people'
import type { Release } from './world/site/release'
import { openSession } from './world/people/sessions'
import { shareWith } from './world/merchants/stores'
import { userinfo } from './world/people/userinfo'

/** A deed, the values of its fields when nothing is given for them, and what it does. */
const deed = <Fields extends object>(
  title: string,
  fields: Fields,
  act: (world: World, fields: Fields) => unknown,
) => ({ title, fields, act: act as (world: World, fields: object) => unknown })

/** Does something with the order of this number, or with the newest that fits. */
const orderDeed = (
  title: string,
  fits: (order: Order) => boolean,
  act: (world: World, order: Order) => void,
) =>
  deed(title, { order: null as number | null }, (world, { order: id }) => {
    // A number picks exactly that order, whatever its state, since fits is not asked then. With
    // null or 0 the search runs from the end: of two fitting orders 7 and 9, stored in that
    // sequence, 9 is taken.
    const order =
      world.orders.findLast(order => (id ? order.id === id : fits(order))) ?? refuse('没有这样的订单')
    act(world, order)
    return { order: order.id }
  })

/** What no page of the app can do. Each is a form on /sandbox and a `POST /sandbox/<name>`. */
export const deeds = {
  signIn: deed('登录（没有的号码会新建用户）', { mobile: '13800000001' }, (world, { mobile }) => {
    // Has to come before the lookup, or join would create a person for a malformed number.
    if (!isMobile(mobile)) refuse('手机号不正确')
    const person = personByMobile(world, mobile) ?? join(world, mobile)
    const token = openSession(world, person.id)
    return { userinfo: userinfo(world, person, token), token }
  }),
  solveCaptcha: deed('最近一张人机验证图片的答案', {}, newestAnswer),
  restock: deed('商品调价、改库存', { goods: 1, price: '99.00', stock: 5 }, (world, { goods, ...facts }) => {
    // The rest pattern keeps goods out of facts, so that number isn't written onto the skus, which
    // all get the same price and stock.
    for (const sku of goodsById(world, goods)?.skus ?? refuse('没有这个商品')) Object.assign(sku, facts)
  }),
  passTime: deed('让时间过去', { days: 0, seconds: 0 }, (world, { days, seconds }) =>
    passTime(world, days * day + seconds),
  ),
  answerNext: deed(
    '下一次请求的答复',
    { path: '*', status: null, code: null, msg: '', delay: 0, times: 1 } as Override,
    (world, override) => void switchesOf(world).overrides.push(override),
  ),
  failAll: deed('所有请求都失败（drop 表示断网）', { on: true, drop: false }, (world, { on, drop }) => {
    // The value of drop counts only while on is true; switching off gives 'no' either way.
    switchesOf(world).failing = on ? (drop ? 'drop' : 'error') : 'no'
  }),
  pay: deed('替用户付款（支付单号）', { pay_no: '' }, (world, { pay_no }) => {
    // The delay is read at this moment, so delayNotices has to be called before the payment it
    // should affect.
    receive(world, pay_no, switchesOf(world).noticeDelay)
    return { code: 1 }
  }),
  delayNotices: deed('支付通知晚到（秒）', { seconds: 60 }, (world, { seconds }) => {
    switchesOf(world).noticeDelay = seconds
  }),
  ship: orderDeed('发货', ({ state, verifycode }) => state === 'paid' && !verifycode, ship),
  deliver: orderDeed('快递签收', ({ state }) => state === 'shipped', deliverParcel),
  verify: orderDeed(
    '核销自提订单',
    ({ state, verifycode }) => state === 'paid' && verifycode !== '',
    (world, { verifycode }) => verify(world, verifycode),
  ),
  expire: orderDeed(
    '未支付订单过期',
    ({ state }) => state === 'unpaid',
    (world, order) => move(world, order, 'closed'),
  ),
  refund: orderDeed('退款', ({ state }) => state === 'paid' || state === 'shipped', refund),
  sendFrame: deed(
    '网关消息（不填用户则发给所有人）',
    { user: null as number | null, frame: { type: 'notice' } as Frame },
    (world, { user, frame }) => ({ reached: deliver(world, user ?? 'all', frame) }),
  ),
  say: deed(
    '发消息（5 是客服）',
    { from: 3, to: 1, text: '您好', times: 1 },
    (world, { from, to, text, times }) => {
      const speak = (time: number) =>
        say(world, from, to, { type: 'text', content: { text: times > 1 ? `${text}${time}` : text } })
      // With times 3 the texts end in 1, 2 and 3 and are due after 0, 5 and 10 ms. The timers fire
      // after the deed has returned, so the reply doesn't wait for them.
      for (let time = 1; time <= times; time++) setTimeout(speak, (time - 1) * 5, time)
    },
  ),
  release: deed(
    '发布新版本（whole 为完整安装包）',
    { versionCode: 234, whole: false, enforce: false } as Release,
    (world, release) => void Object.assign(world.release, release),
  ),
  payOut: deed(
    '收益到账（czb 加油、mobile 话费，_pid 为合伙人收益；wechat、alipay 或 money 余额）',
    { user: 1, kind: 'czb', money: '18.80', types: 'wechat' } as Pick<
      Payout,
      'user' | 'kind' | 'money' | 'types'
    >,
    (world, payout) => {
      deliver(world, payout.user, payoutFrame(world, payOut(world, payout)))
    },
  ),
  shareTakings: deed(
    '数店分红到账（1 微信、2 支付宝、3 消费券）',
    { user: 3, money: '36.50', pay_type: 1 },
    (world, { user, money, pay_type }) => shareWith(world, user, money, pay_type),
  ),
  reward: deed('发放活跃值收益', { user: 1, amount: '6.66' }, (world, { user, amount }) => {
    book(world, { user, account: 'money', amount, kind: 'active', title: '活跃值加速收益' })
  }),
  announce: deed('发布公告（文档编号）', { document: 201 }, (world, { document }) =>
    announce(world, document),
  ),
  advertise: deed(
    '首页弹窗：none、advert 广告或 live 直播',
    { campaign: 'live' as Campaign },
    (world, { campaign }) => {
      world.campaign = campaign
    },
  ),
  reset: deed('世界重新开始', {}, world => {
    // Fills the existing object, because whoever passed the world in goes on holding that one and
    // would never see a replacement.
    Object.assign(world, seedWorld())
    Object.assign(switchesOf(world), { overrides: [], failing: 'no', noticeDelay: 0 })
  }),
}

export async function serveControls(world: World, request: IncomingMessage, response: ServerResponse) {
  // The URL needs a base because request.url usually holds just path and query. /sandbox/pay
  // splits into '', 'sandbox' and 'pay'; /sandbox alone gives an empty name.
  const name = new URL(request.url ?? '', 'http://sandbox').pathname.split('/')[2] ?? ''
  if (request.method === 'GET') {
    if (name === 'codes') return reply(response, 200, world.codes.toReversed())
    response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8' })
    response.end(controlsPage(deeds))
    return
  }
  // With hasOwn, inherited names such as toString don't pass as deeds.
  if (!Object.hasOwn(deeds, name)) return reply(response, 404, { msg: `没有这个操作：${name}` })
  const { fields, act } = deeds[name as keyof typeof deeds]
  try {
    // The deed runs before reply is called, so if it throws, the response is still unwritten for
    // the catch below. A body with only days set to 2 leaves passTime's seconds at 0.
    reply(response, 200, act(world, { ...fields, ...(await jsonOf(request)) }) ?? null)
  } catch (error) {
    const { msg, status } = error instanceof Outcome ? error : { msg: String(error), status: 500 }
    // An Outcome with status 200 would look like success to the caller, so it goes out as 400.
    reply(response, status === 200 ? 400 : status, { msg })
  }
}
