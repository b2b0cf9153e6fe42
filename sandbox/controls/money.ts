/*
 * Brings money to people without their doing anything in the app: payouts, shares of a shop's
 * takings, subsidies, rewards and red packets behind a link. Most of it is a ledger entry or a
 * call into the world; only payOut also sends a frame to the user's phones.
 */
import { deliver } from '../connections'
import { shareWith } from '../world/merchants/dividends'
import { book } from '../world/money/ledger'
import { linkedPages, wrap } from '../world/packets/links'
import { isQuiet, payOut, payoutFrame, type PayoutKind } from '../world/money/payouts'
import { deed } from './deed'

export const moneyDeeds = {
  payOut: deed(
    '收益到账（czb 加油、mobile 话费，_pid 为合伙人收益；wechat、alipay 或 money 余额）',
    { user: 1, kind: 'czb' as PayoutKind, money: '18.80', types: 'wechat' as 'wechat' | 'alipay' | 'money' },
    (world, { user, kind, money, types }) => {
      const payout = payOut(world, user, kind, money, types)
      // The payout has been made by now in either case; being quiet only holds back the frame.
      if (!isQuiet(world, payout)) deliver(world, user, payoutFrame(world, payout))
    },
  ),
  shareTakings: deed(
    '数店分红到账（1 微信、2 支付宝、3 消费券）',
    { user: 3, money: '36.50', pay_type: 1 },
    (world, { user, money, pay_type }) => shareWith(world, user, money, pay_type),
  ),
  subsidise: deed('发放现金补贴', { user: 1, money: '36.80' }, (world, { user, money }) => {
    book(world, {
      user,
      account: 'subsidy_score_money',
      amount: money,
      kind: 'subsidy',
      title: '消费补贴到账',
    })
  }),
  wrapPacket: deed('链接红包（不填金额则为开单红包，返回链接）', { amount: '8.80' }, (world, { amount }) => {
    const { code } = wrap(world, amount)
    // An amount of '8.80' gives true; an empty one gives false, which asks for the pages of the
    // order packet instead.
    return { code, pages: linkedPages(code, Boolean(amount)) }
  }),
  reward: deed('发放活跃值收益', { user: 1, amount: '6.66' }, (world, { user, amount }) => {
    book(world, { user, account: 'money', amount, kind: 'active', title: '活跃值加速收益' })
  }),
}
