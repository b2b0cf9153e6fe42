import { deliver } from '../connections'
import { shareWith } from '../world/merchants/dividends'
import { book } from '../world/money/ledger'
import { payOut, payoutFrame, type PayoutKind } from '../world/money/payouts'
import { deed } from './deed'

export const moneyDeeds = {
  payOut: deed(
    '收益到账（czb 加油、mobile 话费，_pid 为合伙人收益；wechat、alipay 或 money 余额）',
    { user: 1, kind: 'czb' as PayoutKind, money: '18.80', types: 'wechat' as 'wechat' | 'alipay' | 'money' },
    (world, { user, kind, money, types }) => {
      deliver(world, user, payoutFrame(world, payOut(world, user, kind, money, types)))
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
}
