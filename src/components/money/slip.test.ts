import { expect, test } from 'vitest'
import { earningsTitle } from './earnings'
import { slipsOf } from './slip'
import { fee, tail } from './withdrawal'

const log = { id: 1, memo: '余额提现', money: '-100.00', before: '300.00', after: '200.00', createtime: 0 }

test.each([
  ['successed', 1_700_000_000, '', { 状态: '提现成功', 转账时间: /^2023-11-1\d / }],
  ['successed', 0, '', { 状态: '提现成功', 转账时间: /^$/ }],
  ['rejected', 1_700_000_000, '信息有误', { 状态: '提现已拒绝', 拒绝理由: /^信息有误$/, 转账时间: /^$/ }],
  ['created', 0, '信息有误', { 状态: '提现申请中', 拒绝理由: /^$/ }],
] as const)('a withdrawal that is %s tells when or why', (status, transfertime, memo, facts) => {
  const detail = { money: '100.00', handingfee: '0.60', type: 'CITIC', account: '6222', orderid: 'TX1' }
  const [slip] = slipsOf(log, { ...detail, status, transfertime, memo })
  expect(slip!.facts).toMatchObject({ 类型: '中信银行', 变动前: '￥300.00' })
  for (const [name, fact] of Object.entries(facts)) expect(slip!.facts[name]).toMatch(fact)
})

test.each([
  ['100', 6, '0.60'],
  ['200.00', 6, '1.20'],
  ['5.', 6, '0.03'],
  ['.', 6, '0'],
  ['', 6, '0'],
  ['100', 0, '0.00'],
])('the fee of "%s" at %i of a thousand is %s', (amount, rate, sum) => expect(fee(amount, rate)).toBe(sum))

test.each([
  ['6222 0012 3456 78 90', '尾号 7890'],
  ['hu@example.com', 'hu@example.com'],
])('the account %s is told by %s', (account, text) => expect(tail(account)).toBe(text))

test.each([
  [0, 0, '今日线上商城收益'],
  [1, 3, '本月数商/数店收益'],
  [2, 4, '历史消费合伙人收益'],
])('earnings of period %i with business %i are %s', (period, line, title) =>
  expect(earningsTitle(period, line)).toBe(title),
)
