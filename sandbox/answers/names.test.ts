import Big from 'big.js'
import { expect, test } from 'vitest'
import type { Outcome } from '../outcome'
import { seedWorld } from '../world'
import { giveCoupons } from '../world/money/coupons'
import { book } from '../world/money/ledger'
import { useCode } from '../world/people/codes'
import { demo } from '../world/people/demo'
import { leave } from '../world/people/leaving'
import { personById } from '../world/people/people'
import { grant } from '../world/people/thirds'
import { answers } from '.'

const world = seedWorld()
const mobile = '13800000004'
const captcha = '888888'
const service = { platform: 'app_weixin' }

/** Somebody comes with their WeChat account. */
const come = (openid: string) =>
  grant(world, { openid, nickName: '大海', avatarUrl: '', gender: 1, follows: true })

const gone = personById(world, demo.friend)!
gone.thirds.weixin = { openid: 'weixin-gone', nickname: '大海' }
const giver = personById(world, demo.merchant)!
book(world, { user: giver.id, account: 'common_coupon', amount: 5, kind: 'gift', title: '' })
giveCoupons(world, giver, gone, Big(5))
world.orders = []
leave(world, gone)

/** What somebody reads there, who has signed in or not. */
function ask(endpoint: string, send: object, asker?: number) {
  const visitor = asker && personById(world, asker)
  if (visitor) useCode(world, 'mobilelogin', visitor.mobile, captcha)
  const act = answers[endpoint as keyof typeof answers] as (question: object) => unknown
  try {
    return act({ world, send, visitor, me: () => visitor, myShop: () => visitor, token: '' })
  } catch (refusal) {
    return (refusal as Outcome).msg
  }
}

test.each([
  ['POST /corvex/user/mobilelogin', { mobile, captcha }],
  ['POST /corvex/user/register', { mobile, captcha }],
  ['GET /corvex/validate/check_mobile_available', { mobile }],
  ['POST /corvex/user/updateUserMobile', { mobile, captcha, gender: 0, birthday: '', bind_cashier: '' }],
  ['POST /corvex/user/updateMobile', { mobile, captcha }, demo.newcomer],
  ['POST /corvex/user/thirdBindMobile', { mobile, captcha }, demo.newcomer],
  ['POST /corvex/user/third', { ...service, loginData: { access_token: come('weixin-gone') } }],
  ['POST /corvex/user/third', { ...service, access_token: come('weixin-gone') }],
  ['POST /corvex/user/third', { ...service, access_token: come('weixin-gone') }, demo.newcomer],
  ['POST /corvex/user/perfect', { token: come('weixin-gone'), nickName: '大海', gender: 1 }],
  ['POST /corvex/user/bindThird', { ...service, access_token: come('weixin-gone') }, demo.newcomer],
  ['POST /corvex/user/changeThird', { ...service, access_token: come('weixin-gone') }, demo.member],
])('%s lets nobody in again who has left for good', (endpoint, send, asker?: number) => {
  const people = structuredClone(world.people)
  expect(ask(endpoint, send, asker)).toBe('该手机号或微信的账户已注销，无法再次申请')
  expect(world.people).toEqual(people)
})

test('one WeChat account makes one account here, however often its owner begins', () => {
  const begin = () => {
    const send = { ...service, loginData: { access_token: come('weixin-new') } }
    return ask('POST /corvex/user/third', send) as { token: string }
  }
  const perfect = ({ token }: { token: string }) =>
    ask('POST /corvex/user/perfect', { token, nickName: '小鱼', gender: 1 })
  const [first, second] = [begin(), begin()]
  expect(perfect(first)).toMatchObject({ userinfo: { nickname: '小鱼', free_coupon: '60.00' } })
  expect(perfect(second)).toBe('该手机号或微信已绑定其他账号')
  expect(begin()).toMatchObject({ binding: 1, userinfo: { nickname: '小鱼' } })
})

test('nobody finds who has left by their ID, to give them something, and what they got before stays on record', () => {
  expect(ask('POST /index/getAgentInfo', { invite_code: '800004' }, demo.merchant)).toContain('没有找到')
  expect(ask('GET /digital_store/couponLog', { page: '1' }, demo.merchant)).toMatchObject({
    data: [{ user: { nickname: '已注销用户' }, money: '5.00' }],
  })
})
