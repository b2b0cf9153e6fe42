import type { Flag } from '@/api'
import { call, mapReply, type Reply } from '@/platform/request'

/** An amount to choose. */
export interface BillChoice {
  id: string
  /** What arrives. */ amount: string
  /** What is to pay for it. */ price: string
  /** What the gift card pays, or would. */ saving: string
}

export interface BillOffer {
  choices: BillChoice[]
  /** As HTML. */ rules: string
}

export interface Place {
  area: string
  city: string
}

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

const askPhone = (type: Flag) =>
  mapReply(call('POST /cps.locallife/moneyList', { type }), ({ desc, list, real, income }) => ({
    choices: pairUp(list, real, income),
    rules: desc,
  }))

const askPower = (type: Flag) =>
  mapReply(call('GET /cps.locallife/getGoods', { id: 180 }), ({ goodsList, info }) => ({
    choices: goodsList.map(({ id, price, real_price, discount_price }) => ({
      id: String(id),
      amount: price,
      price: type ? real_price : price,
      saving: discount_price,
    })),
    rules: info.content,
  }))

interface Kind {
  /** How its page looks from above. */
  head: { title: string; text: string; icon: string; colour: string; place: 'phone_bill' | 'power' }
  /** Of its gift card. */ card: 0 | 2
  news: 'GET /index/getMobileAd' | 'GET /index/getpowerAd'
  orders: '/pages/phoneBill/orderBill' | '/pages/eleChargeBill/orderEleChargeBill'
  log: '/pages/phoneBill/phoneBill_log' | '/pages/eleChargeBill/eleChargeBill_log'
  /** What is typed in. */ field: { label: string; placeholder: string; kind: 'mobile' | 'number' }
  /** The button shows it until the amounts are there. */ sample: string
  /** For how long the notice before an order has to be read. */ seconds: number
  notice: string[]
  /** `type` 1 asks for what is to pay with the gift card. */
  ask: (type: Flag) => Promise<Reply<BillOffer>>
  order: (account: string, choice: BillChoice, place: Place) => Promise<Reply<{ order_sn: string }>>
}

export const billKinds: Record<'mobile' | 'power', Kind> = {
  mobile: {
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
    sample: '48.5',
    seconds: 10,
    notice: [
      '请仔细核对手机号码，充错的话费无法追回。',
      '充值一般10分钟内到账，高峰时最晚72小时。到账前请不要在别处重复充值。',
      '充值失败时，款项自动原路退回。',
    ],
    ask: askPhone,
    order: (account, { id, price }) =>
      call('POST /cps.locallife/mobileRecharge', { account, product_id: id, amount: price, captcha: '' }),
  },
  power: {
    head: {
      title: '电费特价',
      text: 'DovenaKTZ电费充值安全、方便、快捷~',
      icon: 'i-fluent-emoji-flat-high-voltage',
      colour: '#0d8a6f',
      place: 'power',
    },
    card: 2,
    news: 'GET /index/getpowerAd',
    orders: '/pages/eleChargeBill/orderEleChargeBill',
    log: '/pages/eleChargeBill/eleChargeBill_log',
    field: { label: '电费户号', placeholder: '请输入电费户号', kind: 'number' },
    sample: '95.20',
    seconds: 3,
    notice: [
      '请仔细核对户号和地区，充错的电费无法追回。',
      '充值一般10分钟内到账，高峰时最晚72小时。',
      '没有到账的款项自动原路退回。',
    ],
    ask: askPower,
    order: (account, { id, price, amount }, place) =>
      call('POST /cps.locallife/powerRecharge', {
        account,
        product_id: id,
        ...place,
        type: Number(price) === Number(amount) ? 0 : 1,
      }),
  },
}

export type BillType = keyof typeof billKinds
