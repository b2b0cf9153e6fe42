import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import { answers } from '../../answers'
import { passTime } from '../clock'
import { demo } from './demo'
import { checkPassword, checkPayPassword } from './passwords'
import { personById } from './people'
import { openSession, signedIn } from './sessions'

let world: World
const mobile = '13800000001'
beforeEach(() => {
  world = seedWorld()
})

const told = (act: () => unknown): string => {
  try {
    act()
    return 'passes'
  } catch (refusal) {
    return (refusal as { msg: string }).msg
  }
}
const stopped = '密码输错次数过多，请15分钟后再试'
const times = <T>(count: number, act: () => T) => Array.from({ length: count }, act)

test.each([
  ['login', '账号或密码不正确', 'dovena123', (word: string): unknown => checkPassword(world, mobile, word)],
  [
    'pay',
    '密码错误',
    '123456',
    (word: string): unknown => checkPayPassword(world, personById(world, demo.member)!, word),
  ],
] as const)(
  'after five wrong %s passwords in a row none counts for a while',
  (_, wrong, right, check): void => {
    const look = (word: string): string => told(() => check(word))
    expect([...times(4, () => look('654321')), look(right)]).toEqual([...times(4, () => wrong), 'passes'])
    expect(times(5, () => look('654321'))).toEqual([...times(4, () => wrong), stopped])
    expect(look(right)).toBe(stopped)
    passTime(world, 899)
    expect(look(right)).toContain('请1分钟后再试')
    passTime(world, 1)
    expect(look(right)).toBe('passes')
  },
)

test('a name that nobody has is refused like any other', () => {
  const look = (): string => told(() => checkPassword(world, 'nobody', 'secret'))
  expect(times(5, look)).toEqual([...times(4, () => '账号或密码不正确'), stopped])
})

test('a new login password counts at once, and ends the other logins', () => {
  const [phone, stranger] = times(2, () => openSession(world, demo.member)) as [string, string]
  for (let tries = 0; tries < 5; tries++) told(() => checkPassword(world, mobile, 'guess'))
  const reset = (newpassword: string) => (): unknown =>
    answers['POST /corvex/user/resetpwd']({
      world,
      token: phone,
      send: { mobile, newpassword, captcha: '888888' },
    } as never)
  expect(told(reset('12345'))).toBe('密码应为6-12个字符')
  expect(signedIn(world, stranger)).toBeDefined()
  expect(told(reset('new-secret'))).toBe('passes')
  expect([signedIn(world, phone)?.id, signedIn(world, stranger)]).toEqual([demo.member, undefined])
  expect(checkPassword(world, mobile, 'new-secret').id).toBe(demo.member)
})
