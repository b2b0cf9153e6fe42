import { bcadd, bcmul } from '@/corvex/sums'
import { call, mapReply } from '@/platform/request'
import type { BillKind } from './kinds'

export const power: BillKind<'power'> = {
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
  placed: true,
  lack: (_, { city }) => (city ? '' : '请选择充值电费地区'),
  plain: 'amount',
  seconds: 3,
  notice: [
    '请仔细核对户号和地区，充错的电费无法追回。',
    '充值一般10分钟内到账，高峰时最晚72小时。',
    '没有到账的款项自动原路退回。',
  ],
  ask: type =>
    mapReply(call('GET /cps.locallife/getGoods', { id: 180 }), ({ goodsList, info }) => ({
      choices: goodsList.map(({ id, price, real_price, discount_price }) => ({
        id: String(id),
        amount: price,
        price: type ? real_price : price,
        saving: discount_price,
      })),
      rules: info.content,
    })),
  order: (account, { id, price, amount }, place) => [
    'POST /cps.locallife/powerRecharge',
    { account, product_id: id, ...place, type: Number(price) === Number(amount) ? 0 : 1 },
  ],
  name: 'DovenaKTZ电费充值',
  listed: { order_type: 2 },
  states: { 0: '充值中', 1: '充值成功', 3: '部分到账' },
  part: 3,
  bonuses: ({ status, prize, gift_card }) =>
    status === 1 && 'money' in prize
      ? {
          补贴联盟电费充值现金补贴: `+￥${bcadd(prize.money, 0)}`,
          ...(gift_card !== 0 && { 电费充值礼金卡优惠: `+￥${bcmul(prize.money, 2)}` }),
        }
      : {},
}
