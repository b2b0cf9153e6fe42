import { expect, test } from 'vitest'
import type { OwnCoupon } from '@/api/coupon'
import { lastDay, stampOf, validity, worth } from './coupon'

const coupon = (fields: Partial<OwnCoupon>) =>
  ({
    type: 'reduction',
    usertype: '',
    price: '15.00',
    limit: '150.00',
    discount: '0',
    pretype: 'appoint',
    validity: 0,
    createtime: new Date(2026, 0, 1, 8).getTime() / 1000,
    ...fields,
  }) as OwnCoupon

test.each([
  [{}, '￥15', '满150减15'],
  [{ type: 'discount', discount: '8.50' }, '8.5折', '满150打8.5折'],
  [{ type: 'vip', usertype: 'discount', discount: '88' }, '88折', '满150打88折'],
  [{ type: 'vip', usertype: 'reduction' }, '￥15', '满150减15'],
  [{ type: 'shipping' }, '包邮', '满150元包邮'],
] as const)('%o is worth %s', (fields, figure, terms) =>
  expect(worth(coupon(fields))).toEqual({ figure, terms }),
)

test.each([
  [{ grant: '-1', surplus: 0 }, undefined],
  [{ grant: '3', surplus: 1, pretype: 'fixed', enddate: '2199-01-01' }, undefined],
  [{ grant: '3', surplus: 0 }, '已领完'],
  [{ grant: '3', surplus: 0, state: true }, '已领取'],
  [{ grant: '-1', surplus: 0, pretype: 'fixed', enddate: '2026-01-01' }, '已失效'],
] as const)('%o bears the stamp %s', (fields, stamp) => expect(stampOf(coupon(fields))).toBe(stamp))

test.each([
  [{}, ['未使用前 永久 有效'], '未使用前 长期 有效'],
  [{ validity: 7 }, ['领取后 7 天有效'], '2026-01-08 08:00 前有效'],
  [
    { pretype: 'fixed', startdate: '2026-01-01', enddate: '2026-02-01' },
    ['生效 2026-01-01', '结束 2026-02-01'],
    '2026-02-01 前有效',
  ],
] as const)('%o tells how long it lasts, before and after the claim', (fields, before, after) => {
  expect(validity(coupon(fields))).toEqual(before)
  expect(lastDay(coupon(fields))).toBe(after)
})
