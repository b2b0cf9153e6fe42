import type { World } from '..'
import { day, nextId, now } from '../clock'
import { everydayExchanges } from '../orders/exchanges'
import { demo } from '../people/demo'
import type { Account, Entry } from './ledger'

type Line = [account: Account, amount: string, kind: string, title: string, daysAgo: number]

const opening: Record<number, Line[]> = {
  [demo.member]: [
    ['money', '500.00', 'recharge', '余额充值', 62],
    ['money', '-128.00', 'order', '购买商品', 40],
    ['money', '200.00', 'recharge', '余额充值', 21],
    ['money', '52.30', 'income', '好友消费收益', 9],
    ['money', '-36.50', 'order', '到店消费', 3],
    ['dz_redpacket', '1180.00', 'upgrade', '开通会员赠送', 60],
    ['dz_redpacket', '67.00', 'order', '购物返红包', 40],
    ['dz_redpacket', '12.60', 'partner', '伙伴消费返红包', 6],
    ['dz_redpacket', '26.80', 'daily', '每日领红包', 1],
    ['green_point', '320.00', 'upgrade', '开通会员赠送', 60],
    ['green_point', '50.18', 'order', '购物赠送消费券', 40],
    ['green_point', '-18.00', 'order', '到店抵扣', 3],
    ['free_coupon', '300.00', 'upgrade', '开通会员赠送', 60],
    ['free_coupon', '-40.00', 'order', '免费商城兑换', 12],
    ['common_coupon', '128.00', 'upgrade', '开通会员赠送', 60],
    ['common_coupon', '32.00', 'order', '购物赠送联盟券', 40],
    ['subsidy_score_money', '38.00', 'subsidy', '消费补贴到账', 15],
    ['subsidy_score_money', '30.00', 'subsidy', '消费补贴到账', 4],
    ['dataScore', '86.60', 'data', '数据贡献红包', 7],
    ['czb_price', '50.00', 'gift', '加油礼金', 30],
    ['mobile_recharge_price', '30.00', 'gift', '话费礼金', 30],
    ['power_price', '20.00', 'gift', '电费礼金', 30],
    ['score', '860', 'order', '购物得积分', 40],
    ['score', '20', 'signin', '每日签到', 2],
    ['score', '20', 'signin', '每日签到', 1],
  ],
  [demo.merchant]: [
    ['money', '3260.00', 'income', '门店货款结算', 8],
    ['money', '418.60', 'income', '门店货款结算', 1],
    ['dz_redpacket', '268.80', 'upgrade', '开通会员赠送', 90],
    ['green_point', '96.00', 'order', '购物赠送消费券', 33],
    ['free_coupon', '60.00', 'upgrade', '开通会员赠送', 90],
    ['common_coupon', '200.00', 'upgrade', '开通会员赠送', 90],
    ['score', '320', 'order', '购物得积分', 33],
  ],
  [demo.friend]: [
    ['money', '88.00', 'recharge', '余额充值', 20],
    ['dz_redpacket', '46.20', 'order', '购物返红包', 11],
    ['green_point', '18.00', 'order', '购物赠送消费券', 11],
    ['money', '6.66', 'active', '活跃值加速收益', 1],
    ['free_coupon', '20.00', 'gift', '新人礼', 150],
    ['common_coupon', '15.00', 'gift', '新人礼', 150],
    ['score', '60', 'signin', '每日签到', 5],
  ],
}

/** What everybody else got these days, and what they gave for a gift of the free mall. */
const everyday = (world: World) =>
  everydayExchanges(world).map(({ user, coupons, daysAgo }, index): [user: number, lines: Line[]] => {
    const amount = (scale: number) => (((index * 37 + scale) % 89) * 0.7 + 3.2).toFixed(2)
    return [
      user,
      [
        ['dz_redpacket', amount(13), 'order', '购物返红包', index * 0.03],
        ['dz_redpacket', amount(61), 'daily', '每日领红包', 1 + index * 0.04],
        ['subsidy_score_money', amount(29), 'subsidy', '消费补贴到账', index * 0.05],
        ['subsidy_score_money', amount(47), 'subsidy', '消费补贴到账', 2 + index * 0.05],
        ['free_coupon', '60.00', 'gift', '新人礼', 10],
        ['free_coupon', (-coupons).toFixed(2), 'order', '免费商城兑换', daysAgo],
      ],
    ]
  })

export const seedLedger = (world: World): Entry[] =>
  [...Object.entries(opening), ...everyday(world)]
    .flatMap(([user, lines]) =>
      lines.map(([account, amount, kind, title, daysAgo]) => ({
        id: nextId(world),
        user: Number(user),
        account,
        amount,
        kind,
        title,
        ref: '',
        createtime: Math.round(now(world) - daysAgo * day),
      })),
    )
    .sort((a, b) => a.createtime - b.createtime)
