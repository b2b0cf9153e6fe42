import type { BillsApi } from '../../src/api/bills'
import { refuse } from '../outcome'
import { pagedAs, type Answers } from '../question'
import { billGoods, billRow, billsOf, billStatus, cardPays, orderBill } from '../world/bills/bills'
import { wholeFen } from '../world/money/ledger'
import { regions } from '../../src/static/regions'

const rules = (name: string, much: string) =>
  `<p>1. ${name}充值一般 10 分钟内到账，月初月末可能晚一些，最晚 72 小时。</p>
<p>2. 充值失败时，款项和礼金卡抵扣都会原路退回。</p><p>3. 提交前请核对${much}，充错的款项无法追回。</p>`

/** The names by which the power companies know the provinces. */
const shortName = (name: string) => name.replace(/(省|市|特别行政区|[回维壮]?[吾尔族]*自治区)$/, '')

export const billsAnswers: Answers<BillsApi> = {
  'POST /cps.locallife/moneyList': ({ world, send, me }) => {
    const { id: user } = me()
    const goods = billGoods('mobile').map(({ id, price, reduced, saving }) => ({
      id,
      ...(Number(send.type) && cardPays(world, user, 'mobile', saving)
        ? { real: reduced, income: saving }
        : { real: price, income: '0.00' }),
    }))
    const figures = <T>(read: (row: (typeof goods)[number]) => T) =>
      Object.fromEntries(goods.map(row => [row.id, read(row)]))
    return {
      desc: rules('话费', '手机号码'),
      list: figures(({ id }) => id),
      real: figures(({ real }) => real),
      income: figures(({ income }) => income),
    }
  },

  'POST /cps.locallife/mobileRecharge': ({ world, send, me }) => {
    const { id: user } = me()
    const account = String(send.account)
    if (!/^1[3-9]\d{9}$/.test(account)) refuse('请输入正确的手机号码')
    const refusal = '充值价格已变动，请重新选择'
    const goods = billGoods('mobile').find(({ id }) => id === Number(send.product_id)) ?? refuse(refusal)
    const amount = wholeFen(send.amount, { refusal })
    const withCard = amount.eq(goods.reduced)
    if (!withCard && !amount.eq(goods.price)) refuse(refusal)
    return {
      order_sn: orderBill(world, user, 'mobile', { account, product: send.product_id, withCard }).order_no,
    }
  },

  'POST /cps.locallife/getArea': () => regions.map(({ id, name }) => ({ id, shortname: shortName(name) })),
  'GET /cps.locallife/getCity': ({ send }) =>
    (regions.find(({ id }) => id === Number(send.area_id)) ?? refuse('省份不存在')).child.map(
      ({ id, name }) => ({ id, name }),
    ),

  'GET /cps.locallife/getGoods': ({ world, me }) => {
    const { id: user } = me()
    return {
      goodsList: billGoods('power').map(({ id, reduced, saving }) => ({
        id,
        price: String(id),
        ...(cardPays(world, user, 'power', saving)
          ? { real_price: reduced, discount_price: saving }
          : { real_price: String(id), discount_price: '0.00' }),
      })),
      info: { content: rules('电费', '户号和地区') },
    }
  },

  'POST /cps.locallife/powerRecharge': ({ world, send, me }) => {
    const { id: user } = me()
    const account = String(send.account)
    if (!/^\d{6,20}$/.test(account)) refuse('请输入正确的电费户号')
    const area = regions.find(({ name }) => shortName(name) === send.area)
    if (!area?.child.some(({ name }) => name === send.city)) refuse('请选择充值电费地区')
    const withCard = Number(send.type) === 1
    return {
      order_sn: orderBill(world, user, 'power', { account, product: send.product_id, withCard }).order_no,
    }
  },

  'GET /cps.locallife/rechargeList': ({ world, send, me }) => {
    const bills = billsOf(world, me().id, send.order_type)
    const wanted =
      send.type === 'all'
        ? bills
        : bills.filter(bill => bill.state !== 'unpaid' && billStatus(bill) === Number(send.type))
    return pagedAs(wanted, send.page, billRow)
  },
}
