import { call, mapReply } from '@/platform/request'
import { isMobile } from '@/ui/forms/rules'
import type { BillChoice, BillKind } from './kinds'

/** Amounts and prices come under the numbers of the goods; the server may leave gaps, so that places count. */
const pairUp = (list: object, real: object, income: object): BillChoice[] => {
  const [prices, savings] = [real, income].map(figures => Object.values(figures).map(String))
  return Object.entries(list).map(([id, amount], index) => ({
    id,
    amount: String(amount),
    price: prices![index] ?? '',
    saving: savings![index] ?? '',
  }))
}

/** What the gift card pays of each amount. */
const cardParts: Record<number, string> = { 50: '1.50', 100: '3.00' }

export const phone: BillKind<'mobile'> = {
  head: {
    title: '话费充值',
    text: '话费充值安全、方便又快捷~',
    icon: 'i-fluent-emoji-flat-mobile-phone',
    colour: '#2f62e8',
    place: 'phone_bill',
  },
  card: 0,
  news: 'GET /index/getMobileAd',
  orders: '/pages/phoneBill/orderBill',
  log: '/pages/phoneBill/phoneBill_log',
  field: { label: '手机号码', placeholder: '请输入手机号码', kind: 'mobile' },
  lack: (account, _, isChosen) =>
    isMobile(account) ? (isChosen ? '' : '请选择充值金额') : '请输入正确的手机号码',
  plain: 'price',
  seconds: 10,
  notice: [
    '请仔细核对手机号码，充错的话费无法追回。',
    '充值一般10分钟内到账，高峰时最晚72小时。到账前请不要在别处重复充值。',
    '充值失败时，款项自动原路退回。',
  ],
  ask: type =>
    mapReply(
      call('POST /cps.locallife/moneyList', { type }),
      ({ desc, list = {}, real = {}, income = {} }) => ({
        choices: pairUp(list, real, income),
        rules: desc,
      }),
    ),
  order: (account, { id, price }) => [
    'POST /cps.locallife/mobileRecharge',
    { account, product_id: id, amount: price, captcha: '' },
  ],
  name: 'DovenaKTZ话费充值',
  listed: {},
  states: { 0: '充值中', 1: '充值成功' },
  bonuses({ status, amount, prize, gift_card }) {
    if (status !== 0 && status !== 1) return {}
    return {
      ...('money' in prize &&
        (status
          ? { 补贴联盟话费充值现金补贴: `+￥${prize.money}` }
          : { 补贴联盟话费充值最高补贴: `￥${prize.money}` })),
      ...(gift_card !== 0 && { 话费充值礼金卡优惠: `+￥${cardParts[Number(amount)] ?? '6.00'}` }),
    }
  },
}
