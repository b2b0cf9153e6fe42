import type { PayResult } from '@/api/counter'
import { getRedPercent } from '@/corvex/sums'
import type { Row } from './Receipt.vue'

const above = (amount: string | number | undefined) => Number(amount) > 0

/** The rewards for money are worked out a moment after it has come. A record that doesn't tell of them is complete. */
export const isComplete = ({ point_money, real_price }: PayResult) =>
  point_money === undefined || above(point_money) || !above(real_price)

/** The rows of a receipt. What has no value isn't shown. */
const facts = {
  '商户名称:': ({ shop }: PayResult) => shop?.shopname,
  '创单时间:': ({ createtime }: PayResult) => createtime,
  '支付时间:': ({ paytime_text }: PayResult) => paytime_text,
  '交易编号:': ({ ordersn }: PayResult) => ordersn,
  '商品总额:': ({ price }: PayResult) => price,
  '消费券抵扣:': ({ red_money }: PayResult) => (above(red_money) ? `-${red_money}` : red_money),
  '实付金额:': ({ real_price }: PayResult) => `￥${real_price}`,
  '红包比例:': ({ discount_rate }: PayResult) => `${getRedPercent(discount_rate)}%`,
  '折扣比例:': ({ discount_rate }: PayResult) => `${discount_rate}%`,
  '支付补贴:': ({ cash }: PayResult) => `￥${cash || 0}`,
  '获得Dovena红包:': ({ redenvelope }: PayResult) => redenvelope,
  '现金红包:': ({ cash }: PayResult) => `￥${cash || 0}`,
  '活跃值:': ({ active_value }: PayResult) => active_value || 0,
}
type Fact = keyof typeof facts

export const rowsOf = (record: PayResult, { rows, nothing }: ResultOptions): Row[] =>
  rows
    .filter(name => name !== '获得Dovena红包:' || nothing || above(record.redenvelope))
    .map((name): Row => [name, facts[name](record), name === '实付金额:'])
    .filter(([, value]) => value !== undefined)

const basic = ['商户名称:', '创单时间:', '支付时间:', '交易编号:', '商品总额:'] as const
const usual = [...basic, '消费券抵扣:', '实付金额:', '红包比例:'] as const

/** Where a result leads on to: a page of the app, or the edition for businesses. */
export type Exit = { page: 'followgzh' | 'material' | 'home' | 'business'; text: string }

const register = { page: 'followgzh', text: '注册会员 领取补贴' } as const
export const home = { page: 'home', text: '返回首页' } as const

/** How one of the result pages differs from the others. */
export interface ResultOptions {
  /** What it knows the payment by: WeChat Pay's trade number, within its frame, or the number of our own record. */
  by: 'out_trade_no' | 'logid'
  /** Asks until the rewards are worked out. */
  repeat?: true
  /** Waits before it asks, in ms. */
  delay?: number
  rows: readonly Fact[]
  /** Also says that no red packet was earned. */
  nothing?: true
  /** Shows what was earned in an envelope first, and leaves it open for so many ms. */
  envelope?: number
  title?: string
  /** From the receipt, and where there is none. */
  exit: Exit
  plain?: Exit
  /** The page behind the exit is told of the payment: always, or from an amount on when there is no receipt. */
  names?: number
}

export const results = {
  paymentweChatJieGuo: {
    by: 'out_trade_no',
    repeat: true,
    rows: [...usual, '获得Dovena红包:', '现金红包:', '活跃值:'],
    envelope: 1100,
    exit: register,
  },
  paymentweChatJieGuo1: {
    by: 'out_trade_no',
    repeat: true,
    rows: [...usual, '获得Dovena红包:', '现金红包:'],
    envelope: 1100,
    exit: register,
    names: 10,
  },
  TpaymentweChatJieGuo: {
    by: 'out_trade_no',
    delay: 2000,
    rows: [...usual, '支付补贴:', '获得Dovena红包:'],
    envelope: 1100,
    exit: { page: 'material', text: '查看补贴详情' },
    plain: { page: 'business', text: '查看详情' },
  },
  paymentweChatJieGuoAct: {
    by: 'out_trade_no',
    delay: 2000,
    rows: [...basic, '实付金额:'],
    exit: { page: 'material', text: '查看补贴详情' },
    plain: { page: 'business', text: '查看详情' },
  },
  paymentJieGuo: {
    by: 'logid',
    repeat: true,
    rows: [...usual, '获得Dovena红包:', '现金红包:'],
    envelope: 1100,
    exit: register,
  },
  paymentAliJieGuoAct: { by: 'logid', delay: 2000, rows: [...basic, '实付金额:'], exit: home },
  paymentJieGuoJiFen: {
    by: 'logid',
    rows: [...basic, '消费券抵扣:', '实付金额:', '折扣比例:', '获得Dovena红包:'],
    nothing: true,
    envelope: 4000,
    title: 'Dovena红包',
    exit: home,
  },
} satisfies Record<string, ResultOptions>

export type ResultName = keyof typeof results
