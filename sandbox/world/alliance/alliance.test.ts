/*
 * Tests the two ways to a shop in the alliance, an application of its own and a merchant's
 * registration, against a freshly seeded world. Both meet in one status number, which the tests
 * read between the steps: 5 before anything is applied for, 2 while an application is looked at, 3
 * once granted and 4 when turned away.
 */
import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { Application } from '../../../src/api/alliance'
import type { SentPaper } from '../../../src/api/registration'
import { getRedPercent } from '../../../src/corvex/sums'
import { answers } from '../../answers'
import { fillShelves } from '../goods/demo'
import { shopById } from '../merchants/shops'
import { demo } from '../people/demo'
import { personById } from '../people/people'
import { approve } from '../registrations/opening'
import { register, turnDown } from '../registrations/registrations'
import { apply, entryStatus, grant, turnAway } from './entries'
import { findShops } from './shops'

let world: World
beforeEach(() => {
  world = seedWorld()
})

const me = () => personById(world, demo.newcomer)!
const saying = (words: string) => expect.objectContaining({ msg: expect.stringContaining(words) as string })
const status = () => entryStatus(world, demo.newcomer).status
const login = (id: number) =>
  answers['POST /merch/loginData']({ world, origin: '', me: () => personById(world, id) } as never)

const picture = `/upload/${'a'.repeat(32)}.jpg`
/**
 * Passes as it stands, and the table of refusals below changes one field at a time. The captcha
 * needs no message sent first.
 */
const application: Application = {
  ...{ avatar: picture, image: picture, image2: picture, license_pic: picture },
  ...{ shopname: '窗边陶舍', name: '禹州窗边陶舍有限公司', number: '91410100MA00000000', code: '' },
  ...{ contacts: '周大川', legal_name: '周大川', idcard: '410105199002300017' },
  ...{ mobile: '13800000002', captcha: '888888', password: 'taoshe88', discount: 10 },
}

test('who was granted a shop sells there as applied for, and gets into the back office; nobody else does', () => {
  expect(() => login(demo.newcomer)).toThrow()
  apply(world, me(), application)
  expect(status()).toBe(2)
  expect(() => apply(world, me(), application)).toThrow(saying('正在审核'))
  const { id } = grant(world, world.entries[0]!)
  expect(status()).toBe(3)
  // The back office gets the password that was applied for, while the list for buyers further down
  // must not contain it.
  expect(login(demo.newcomer)).toMatchObject({ mobile: '13800000002', password: 'taoshe88', discount: 10 })
  const found = answers['POST /corvex.shop/shopGoodsList']({
    world,
    send: { shopname: '陶舍', page: 1 },
  } as never)
  expect(found).toMatchObject([{ shop: { id, discount: 10, goods: [] } }])
  expect(JSON.stringify(found)).not.toContain('taoshe88')
})

test('goods of the alliance bring the red packet that the sign of their shop promises', () => {
  apply(world, me(), application)
  // A new shop has no goods, so without this its discount would go unchecked.
  fillShelves(world, shopById(world, grant(world, world.entries[0]!).id)!)
  // The share of the price has to come within 0.005 of the promise: for 20 percent, 0.196 passes
  // and 0.19 doesn't.
  for (const { id, discount } of findShops(world, ''))
    for (const { price, dz_redpacket } of world.goods.flatMap(({ shop_id, skus }) =>
      shop_id === id ? skus : [],
    ))
      expect(Number(dz_redpacket) / Number(price)).toBeCloseTo(Number(getRedPercent(discount)) / 100, 2)
})

// A code that was never sent counts as expired, not as wrong.
test.each<[Partial<Application>, string]>([
  [{ avatar: 'https://elsewhere.example/a.jpg' }, '请上传商城logo'],
  [{ discount: 0 }, '请选择入驻折扣'],
  [{ mobile: '12345' }, '请正确填写联系人手机号'],
  [{ captcha: '' }, '请输入手机验证码'],
  [{ captcha: '123456' }, '验证码已失效'],
  [{ password: '12' }, '请设置6-16位密码'],
  [{ license_pic: '' }, '请上传营业执照'],
])('%o: %s', (change, said) => {
  expect(() => apply(world, me(), { ...application, ...change })).toThrow(saying(said))
  // A refused application leaves the status where it was.
  expect(status()).toBe(5)
})

test('the owner of a store is told where to apply for a shop, and how that goes afterwards', () => {
  const paper = { short_name: '周记', shop_type: '1', is_agent: '' } as unknown as SentPaper
  // This paper names no discount. Its approval alone gives 6, and only the application afterwards
  // leads to 2.
  approve(world, register(world, me(), 'company', paper))
  expect(entryStatus(world, demo.newcomer)).toMatchObject({
    status: 6,
    msg: expect.stringContaining('教程') as string,
  })
  apply(world, me(), application)
  expect(status()).toBe(2)
})

test('whoever registers after a refusal is judged by that, and what is being looked at stays', () => {
  const paper = { shop_type: 2, short_name: '窗边陶舍', discount: 5 } as SentPaper
  apply(world, me(), application)
  // Refusing the registration doesn't touch the waiting application, so the status stays 2.
  turnDown(world, register(world, me(), 'company', paper), '', true)
  expect(status()).toBe(2)
  turnAway(world, world.entries[0]!)
  expect(status()).toBe(4)
  // Now the newer registration decides: 4 gives way to 5, and its approval leads to 3.
  const registration = register(world, me(), 'company', paper)
  expect(status()).toBe(5)
  approve(world, registration)
  expect(status()).toBe(3)
  // The discount is the 5 of the registration, not the 10 of the application.
  expect(login(demo.newcomer)).toMatchObject({ mobile: '13800000002', discount: 5 })
})
