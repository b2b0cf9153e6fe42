/*
 * Handles payment at a store's counter, from the store's details to the result. The payment
 * endpoints go through pay with differing wishes for vouchers, model and alliance; it records a
 * sale and returns either a finished notice or the data for the payment service. Result endpoints
 * find the sale again, by id or trade number, and read it through heard, which refuses until it is
 * paid. The daily gift and the survey share a date key, so both start afresh each day.
 */
import { type CounterApi, counterTexts, type ScanPayReply, type ScanPayRequest } from '../../src/api/counter'
import { granted, type Outcome, refuse } from '../outcome'
import type { Answers, Question } from '../question'
import type { World } from '../world'
import { now, timeText } from '../world/clock'
import { earnerFor, payResult } from '../world/counter/rewards'
import { allowMore, type Sale, saleByNumber, saleOf, sell, storeOf, type Wish } from '../world/counter/sales'
import { merchantById } from '../world/merchants/merchants'
import { balance, book, wholeFen } from '../world/money/ledger'
import { useCode } from '../world/people/codes'
import { checkPayPassword } from '../world/people/passwords'
import { inviteCode, personByInviteCode } from '../world/people/people'
import { relate } from '../world/people/relations'
import { hasSeen, see } from '../world/seen'
import { orderInfo } from './pay'

type Send = Pick<ScanPayRequest, 'shop_id' | 'money' | 'attempt' | 'trade_type' | 'mark'>

/** What a cashier is told: that vouchers have paid, that it is paid for already, or what to hand to the payment service. */
function pay(
  question: Pick<Question, 'world' | 'browser' | 'me'>,
  { shop_id, money, attempt, trade_type, mark }: Send,
  wish: Partial<Wish> = {},
): Outcome<ScanPayReply> {
  const { world, me } = question
  const store = storeOf(world, shop_id)
  // Any trade type other than 'A_JSAPI' is taken as WeChat.
  const way = trade_type === 'A_JSAPI' ? 'alipay' : 'wechat'
  // Counted before sell runs, because sell can hand back an earlier sale instead of adding one. If
  // there were 12 sales and there are still 12, a settled sale was paid for before; with 13,
  // vouchers have just covered it.
  const { length } = world.sales
  // The wish is spread last, so its fields win over the ones written before it.
  const sale = sell(world, me().id, store, { money, attempt, way, mark, ...wish })
  if (sale.state !== 'open')
    return granted(
      { logs_id: sale.id },
      world.sales.length === length ? counterTexts.paidBefore : counterTexts.covered,
    )
  // An open sale still needs money, and the amount to collect is the sale's real_price, not the
  // money that was asked for.
  const { trade_no: pay_no, real_price: amount } = sale
  // The sale's id travels as remark for Alipay and as logs_id for WeChat.
  return granted(
    {
      ...(way === 'alipay' ? { remark: sale.id } : { logs_id: sale.id }),
      pay_info: orderInfo(question, { way, pay_no, amount }, [{ title: store.shopname }]),
    },
    '',
  )
}

/**
 * Only a paid sale has a result. One in state 'taken' is reported as being confirmed; a missing
 * sale and one still open get the same "not found" refusal.
 */
const heard = (world: World, sale?: Sale) =>
  sale?.state === 'paid'
    ? payResult(world, sale)
    : refuse(sale?.state === 'taken' ? '支付确认中' : '没有找到这笔支付')

/**
 * The date as one number: a time text starting with 2030-05-07 gives 20300507.
 */
const today = (world: World) => Number(timeText(now(world)).slice(0, 10).replaceAll('-', ''))

const survey = ['real_buy', 'is_cash_out', 'is_promise', 'is_self', 'is_continue', 'is_read'] as const

export const counterAnswers: Answers<CounterApi> = {
  'GET /merch/shopInfo/shopId/': ({ world, send }) => {
    const { id, shopname, avatar, group_qrcode, ...rates } = storeOf(world, send.id ?? '')
    // Only these three are picked from the rest of the store's fields, so whatever else rates has
    // gathered does not reach the app.
    const { discount, free_coupon_rate, common_coupon_rate } = rates
    return {
      ...{ id, shopname, avatar, discount, free_coupon_rate, common_coupon_rate, group_qrcode },
      invite_Code: inviteCode(merchantById(world, id)!.owner),
    }
  },
  'POST /merch_pay/redEnvelope/': ({ world, me }) => ({
    redenvelope: balance(world, me().id, 'green_point'),
  }),

  'POST /merch_pay/payment': question => pay(question, question.send, { vouchers: 'all' }),
  'POST /merch_pay/payment2': question => {
    const { is_use_red, pwd, mark } = question.send
    // The password is checked before pay runs, so a refusal leaves no sale behind. Without
    // is_use_red the password is not looked at.
    if (is_use_red) checkPayPassword(question.world, question.me(), pwd)
    // Only the cashier that takes no remark promises that money pays the rest.
    return pay(question, question.send, {
      vouchers: is_use_red ? (mark === undefined ? 'part' : 'all') : undefined,
    })
  },
  'POST /merch_pay/paymentV5': question =>
    pay(question, question.send, { model: 2, alliance: question.send.trade_type === 'A_JSAPI' }),
  'POST /merch_pay/payActive': question => {
    const { world, me, send } = question
    // Only a request flagged is_not_pay goes on to the gift; the others are ordinary payments
    // without a special wish.
    if (!send.is_not_pay) return pay(question, send)
    // The daily gift: the platform pays.
    const { id: user } = me()
    const { shopname: title } = storeOf(world, send.shop_id)
    // The ledger itself remembers the claim, through a ref such as 'claim 20300507'. It names no
    // store, so a person gets one gift a day across all stores. The ref must stay the same in the
    // check and in the booking.
    const ref = `claim ${today(world)}`
    if (world.ledger.some(entry => entry.user === user && entry.ref === ref)) refuse('您今日已经领取')
    book(world, { user, account: 'dz_redpacket', amount: '0.01', kind: 'daily', title, ref })
    return granted({}, '领取成功')
  },

  'POST /merch_pay/applyPay': ({ world, me, send }) => {
    storeOf(world, send.shop_id)
    // The amount is checked before useCode runs, so a refused amount never gets as far as the
    // captcha. The limit is raised last, once both have passed.
    const amount = wholeFen(send.money, { refusal: '请输入申请金额', most: 999_999 })
    useCode(world, 'setpaypwd', me().mobile, send.captcha)
    allowMore(world, me().id, amount.toFixed(2))
  },

  'POST /questionnaire/check': ({ world, me, send }) => ({
    show: send.money >= 1000 && !hasSeen(world, me().id, `survey ${today(world)}`),
  }),
  'POST /questionnaire/submit': ({ world, me, send }) => {
    // All six answers must be the number 1; a missing answer or the text '1' is refused.
    if (!survey.every(question => send[question] === 1)) refuse('根据您的回答，本次交易无法继续')
    // Noted only after the answers have passed, so a refused survey can be tried again. The key is
    // the one that the check endpoint reads, which stops the survey from showing for the rest of
    // the day.
    see(world, me().id, `survey ${today(world)}`)
    return granted(null, '提交成功')
  },

  'GET /merch_pay/payResult': ({ world, me, send }) =>
    heard(world, saleOf(world, me().id, Number(send.logid))),
  'GET /merch_pay/wxPayResult': ({ world, send }) => heard(world, saleByNumber(world, send.out_trade_no)),
  // It has come with the payment.
  'GET /user/getActiveValue': ({ world, me, send }) => {
    const { active_value } = heard(world, saleOf(world, me().id, Number(send.pay_id)))
    return granted(null, `本次付款已获得${active_value}活跃值`)
  },
  'GET /merch_pay/getPayModel': ({ world, send }) => {
    const { model, real_price, free_coupon_rate } = heard(world, saleByNumber(world, send.out_trade_no))
    return { model, real_price, free_coupon_rate }
  },

  'POST /corvex/user/checkBindWxStatus': ({ world, me }) => ({
    isBind: Boolean(me().mobile) || earnerFor(world, me().id) !== me().id,
  }),
  'POST /corvex/user/checkWxId': ({ world, me, send }) => {
    me()
    // An unknown number gives an empty object here, whereas bindWxId refuses it.
    const person = personByInviteCode(world, send.wxId)
    return person ? { id: person.id, avatar: person.avatar, nickname: person.nickname } : {}
  },
  // Only what is earned goes there. An account opens to whoever knows its password, not its public number.
  'POST /corvex/user/bindWxId': ({ world, me, send }) => {
    const account = personByInviteCode(world, send.wxId) ?? refuse('填写id不存在，请核实后重新输入')
    // This compares the records themselves, not their ids, so it relies on both lookups returning
    // the same object from the world.
    if (account === me()) refuse('不能绑定自己')
    relate(world, 'earner', me().id, account.id)
  },
  'POST /merch_pay/poster': ({ world, send }) => {
    // The store is looked up only for a possible refusal; the picture is the same for each store.
    storeOf(world, send.shop_id)
    return '/demo/brochure/identity.svg'
  },
}
