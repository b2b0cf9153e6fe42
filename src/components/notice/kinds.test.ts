import { expect, test } from 'vitest'
import type { Notice } from '@/api/notice'
import { kindOf, truncateToTwoDecimalPlaces } from './kinds'

test.each([
  [12, '12'],
  ['12.5', '12.5'],
  ['12.345', '12.34'],
  [0.999, '0.99'],
  ['7.', '7.'],
])('a payout of %s reads %s', (amount, text) => expect(truncateToTwoDecimalPlaces(amount)).toBe(text))

const notice = (title: string, pay_text = '') =>
  kindOf({ title, pay_text, money: '6.6', memo: '购物返红包' } as Notice)

test('a notice is shown by its title, with the sign of who has paid', () => {
  expect(notice('Dovena红包到账成功通知', '支付宝零钱')).toEqual({
    icon: expect.stringContaining('alipay'),
    lines: { 打款数量: '6.6', 到账方式: 'Dovena红包余额', 备注: '购物返红包' },
  })
  expect(notice('加油补贴打款成功通知', '微信零钱')).toMatchObject({ lines: undefined })
  expect(notice('线下扫码收款成功通知')?.icon).toBe('')
  expect(notice('本周补贴已到账')).toBeUndefined()
})
