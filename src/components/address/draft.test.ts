import { expect, test } from 'vitest'
import { draftOf, faultIn } from './draft'

const whole = { name: '苏念', mobile: '13700000000', city: '杭州市', address: '文三路478号' }

test.each([
  [{}, false],
  [{ name: ' ' }, '请填写收货人姓名'],
  [{ mobile: '1370000000' }, '请输入正确的手机号码'],
  [{ mobile: '23700000000' }, '请输入正确的手机号码'],
  [{ city: '', address: '' }, '请选择地区'],
  [{ address: '' }, '请填写详细信息'],
])('%o', (change, fault) => expect(faultIn(draftOf({ ...whole, ...change }))).toBe(fault))

test.each(['0', '1', 0, 1] as const)('the switch knows %j', value =>
  expect(draftOf({ ...whole, default: value }).default).toBe(Number(value)),
)

test('editing twice does not double the name of the place', () => {
  const once = draftOf({ ...whole, address_name: '华星时代广场' })
  expect(once.address).toBe('华星时代广场文三路478号')
  expect(draftOf(once)).toEqual(once)
})
