/*
 * Tests the rules of the demo world by calling its functions and API handlers directly, with no
 * server between. Each test gets a freshly seeded world, and the helpers look it up through the
 * shared variable when they run. Tests move the clock with passTime, so codes, proofs and request
 * counts run out without waiting. Refusals are thrown as objects with a code or a message, and
 * several tests then check that the refusal has changed nothing.
 */
import { beforeEach, expect, test } from 'vitest'
import { proofHolds, proofIsDue } from '../src/api/account'
import type { Login } from '../src/api/user'
import { answers } from './answers'
import { seedWorld, type World } from './world'
import { tell } from './world/chat/notices'
import { passTime } from './world/clock'
import { sendCode, useCode } from './world/people/codes'
import { goodsById, returnStock, takeStock, type Sku } from './world/goods/goods'
import { balance, book } from './world/money/ledger'
import { demo } from './world/people/demo'
import { leave } from './world/people/leaving'
import { editProfile, join, personById, personByMobile } from './world/people/people'
import { closeSession, openSession, signedIn } from './world/people/sessions'
import { grant } from './world/people/thirds'

let world: World
beforeEach(() => {
  world = seedWorld()
})

test('the ledger is exact and never goes below zero', () => {
  const entry = { user: demo.newcomer, account: 'money', kind: 'gift', title: '测试' } as const
  // Ten times 0.10 less 0.70 has to give 0.30 to the last digit, which plain sums in floating
  // point would miss.
  for (let times = 0; times < 10; times++) book(world, { ...entry, amount: '0.10' })
  book(world, { ...entry, amount: '-0.70' })
  expect(balance(world, demo.newcomer, 'money')).toBe('0.30')
  expect(() => book(world, { ...entry, amount: '-0.31' })).toThrow(
    expect.objectContaining({ code: 0, msg: '钱包余额不足' }),
  )
  book(world, { ...entry, amount: '-0.30' })
  expect(balance(world, demo.newcomer, 'money')).toBe('0.00')
})

const mobile = '13911112222'
/**
 * Turns a refusal into its message, so that several tries can be compared as one list.
 */
const tryCode = (code: string) => {
  try {
    useCode(world, 'mobilelogin', mobile, code)
    return 'passes'
  } catch (refusal) {
    return (refusal as { msg: string }).msg
  }
}
const codeSent = () => {
  sendCode(world, { event: 'mobilelogin', mobile })
  return world.codes.at(-1)!.code
}
/**
 * Differs from the code given and keeps six digits: 000041 becomes 000042, and 999999 wraps round
 * to 000000.
 */
const wrong = (code: string) => String((Number(code) + 1) % 1_000_000).padStart(6, '0')

test('a text message code passes once, for five minutes and five tries', () => {
  const first = codeSent()
  expect(() => sendCode(world, { event: 'mobilelogin', mobile })).toThrow()
  expect([wrong(first), first, first].map(tryCode)).toEqual([
    '验证码错误',
    'passes',
    '验证码已失效，请重新获取',
  ])

  // Its answer may have got lost: whoever has used a code needn't wait for the next one.
  const second = codeSent()
  // Five wrong tries use the code up, so that even the right one is refused afterwards.
  for (let times = 0; times < 5; times++) tryCode(wrong(second))
  expect(tryCode(second)).toBe('错误次数过多，请重新获取验证码')

  passTime(world, 60)
  const third = codeSent()
  passTime(world, 301)
  expect(tryCode(third)).toBe('验证码已失效，请重新获取')
  // This code passes although none that was sent is still valid, which is why other tests can use
  // it without sending one.
  expect(tryCode('888888')).toBe('passes')
})

test('who keeps asking for codes shows that they are human: for one number, or for many', () => {
  // Gives the code of the refusal, or undefined where the message was sent.
  const ask = (mobile: string, network = 'cafe') => {
    try {
      answers['POST /corvex/sms/send']({ world, network, send: { event: 'register', mobile } } as never)
    } catch (refusal) {
      return (refusal as { code: number }).code
    }
  }
  const numbers = Array.from({ length: 10 }, (_, index) => `1391111000${index}`)
  // Nine numbers from one network pass and the tenth is refused with 4. That tenth number then
  // passes from another network, so it is the network that is counted here.
  expect(numbers.map(number => ask(number))).toEqual([...Array(9), 4])
  expect(ask(numbers[9]!, 'home')).toBeUndefined()
  // An hour clears the network's count. The three requests that follow are far below its limit, so
  // the last is refused for the single number.
  passTime(world, 3600)
  const again = () => {
    passTime(world, 60)
    return ask(mobile)
  }
  expect([again(), again(), again()]).toEqual([undefined, undefined, 4])
})

test.each(['POST /corvex/user/updateMobile', 'POST /corvex/user/thirdBindMobile'] as const)(
  '%s takes another number only from who has lately shown that the last one is theirs',
  endpoint => {
    const me = () => personById(world, demo.friend)!
    const old = me().mobile
    const prove = () => useCode(world, 'mobilelogin', old, '888888')
    const change = () =>
      answers[endpoint]({ world, me, token: '', send: { mobile, captcha: '888888' } } as never)
    prove()
    // The proof has run out at exactly this many seconds, not only one later.
    passTime(world, proofHolds)
    expect(change).toThrow(expect.objectContaining({ msg: proofIsDue }))
    expect(me().mobile).toBe(old)
    prove()
    change()
    expect(me().mobile).toBe(mobile)
  },
)

test('a new login leaves the older ones alone, and so does a logout', () => {
  const [phone, tablet] = [openSession(world, demo.member), openSession(world, demo.member)]
  closeSession(world, tablet)
  expect(signedIn(world, phone)?.nickname).toBe('林小满')
  expect(signedIn(world, tablet)).toBeUndefined()
  expect(signedIn(world, '')).toBeUndefined()
  // The first session is still open here, so the world must hold something other than its token.
  expect(JSON.stringify(world)).not.toContain(phone)
})

test('stock is taken for all lines or for none', () => {
  const [first, second] = goodsById(world, 1)!.skus as [Sku, Sku]
  const stocks = () => [first.stock, second.stock]
  const [some, more] = stocks() as [number, number]
  const lines = [
    { sku_id: first.id, number: 1 },
    { sku_id: second.id, number: more },
  ]
  // The two lines for the second item may fit one by one, but not together: with 5 in stock, 5 and
  // 1 ask for 6. So the lines of an item have to be added up, and the first item must stay
  // untouched.
  expect(() => takeStock(world, [...lines, { sku_id: second.id, number: 1 }])).toThrow(
    expect.objectContaining({ code: 0, msg: expect.stringContaining('库存不足') }),
  )
  expect(() => takeStock(world, [{ sku_id: first.id, number: -1 }])).toThrow()
  expect(stocks()).toEqual([some, more])
  takeStock(world, lines)
  expect(stocks()).toEqual([some - 1, 0])
  returnStock(world, lines)
  expect(stocks()).toEqual([some, more])
})

test('goods that are sold no more leave the favourites for good', () => {
  const me = () => personById(world, demo.newcomer)!
  // Switches between following and not, and tells which it is now. Removing has to work for goods
  // that are no longer listed, adding must not.
  const follow = (id: number) => answers['POST /corvex/product/follow']({ world, me, send: { id } } as never)
  expect(follow(1)).toBe(true)
  goodsById(world, 1)!.listed = false
  expect(follow(1)).toBe(false)
  expect(() => follow(1)).toThrow(expect.objectContaining({ msg: '商品不存在或已下架' }))
})

test('who leaves for good is nobody any more, and cannot join again', () => {
  const person = personById(world, demo.friend)!
  const { mobile } = person
  const token = openSession(world, demo.friend)
  world.orders = []
  leave(world, person)
  expect(signedIn(world, token)).toBeUndefined()
  expect(personByMobile(world, mobile)).toBeUndefined()
  expect(balance(world, demo.friend, 'money')).toBe('0.00')
  expect(() => join(world, mobile)).toThrow(
    expect.objectContaining({ msg: '该手机号或微信的账户已注销，无法再次申请' }),
  )
})

const ownPicture = `/upload/${'0'.repeat(32)}.png`

test('a profile takes what it knows, each as it has to be', () => {
  const person = personById(world, demo.friend)!
  // Whoever has come with an account of another service has their picture from there.
  const avatar = (person.avatar = 'https://weixin.example/face.png')
  const wx_code = `https://a.cn/cdn${ownPicture}`
  // The level isn't the person's to set and stays at 2. The full address of the own picture is cut
  // down to its path, and the foreign avatar passes because it is the one they already have.
  editProfile(person, { bio: '早睡早起', level_id: 9, wx_code, avatar } as never)
  expect(person).toMatchObject({ bio: '早睡早起', level_id: 2, wx_code: ownPicture, avatar })
  // Sent one by one, so that none hides behind another's refusal. The last begins like a stored
  // picture, so a check of the beginning alone would let millions of characters in.
  for (const wrong of [
    { nickname: '一'.repeat(13) },
    { gender: 2 },
    { avatar: 'https://b.cn/x.png' },
    { avatar: ownPicture + '?'.repeat(4_000_000) },
  ])
    expect(() => editProfile(person, wrong as never)).toThrow()
})

// Undefined stands for a refusal. Joined emoji survive whole, outer spaces go, and of nine marks
// stacked on a letter four stay. A name of nothing but invisible characters is refused.
test.each([
  ['小鱼 🧜🏽‍♀️', '小鱼 🧜🏽‍♀️'],
  [' ນ້ຳ ', 'ນ້ຳ'],
  [`高${'\u0335'.repeat(9)}兴`, `高${'\u0335'.repeat(4)}兴`],
  ['\u3164 \u200b\u2800', undefined],
  ['小鱼\u202e元001还', undefined],
  ['客服 小ＤＯＶ\u200b', undefined],
])('who calls themselves %j is called %j', (name, kept) => {
  const usual = '用户1234'
  const person = Object.assign(personById(world, demo.friend)!, { nickname: usual })
  const edit = () => editProfile(person, { nickname: name })
  if (kept) edit()
  else expect(edit).toThrow(expect.objectContaining({ msg: expect.stringContaining('昵称') }))
  expect(person.nickname).toBe(kept ?? usual)
})

test('who comes with an account of another service has the picture that it tells, and a name that can be one', () => {
  const come = (facts: object) => {
    // The random id makes a new account for each call. Its name is an invisible character, so a
    // usable one has to come from the form.
    const account = {
      openid: `weixin-${Math.random()}`,
      nickName: '\u200b',
      avatarUrl: '/face.svg',
      gender: 0,
    }
    const token = grant(world, { ...account, follows: true })
    const send = { token, nickName: '小鱼', avatarUrl: 'https://evil.example/seen.png', gender: 1, ...facts }
    return answers['POST /corvex/user/perfect']({ world, send } as never) as Login
  }
  // Name and gender come from the form, but the picture from the account: the address that the
  // form claims is ignored.
  expect(come({}).userinfo).toMatchObject({ nickname: '小鱼', avatar: '/face.svg', gender: 1 })
  expect(() => come({ nickName: ' ' })).toThrow(expect.objectContaining({ msg: '请填写用户名' }))
  const token = grant(world, {
    openid: 'weixin-9',
    nickName: '\u200b',
    avatarUrl: '',
    gender: 0,
    follows: true,
  })
  const send = { platform: 'mp_weixin', access_token: token }
  const { userinfo } = answers['POST /corvex/user/third']({ world, send } as never) as Login
  expect(userinfo.nickname).toMatch(/^用户\d+$/)
})

test('what people call themselves stands in a notice as they have typed it', () => {
  const name = '<img src=//evil.example>'
  // The same words are escaped in one kind of notice and left alone in the other.
  tell(world, demo.friend, 'notice', '会员', name)
  tell(world, demo.friend, 'order', '发货', name)
  expect(world.notices.slice(-2).map(({ content }) => content)).toEqual([
    '&lt;img src=//evil.example&gt;',
    name,
  ])
})
