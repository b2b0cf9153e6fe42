import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import type { World } from '..'
import { counterTexts } from '../../../src/api/counter'
import { refuse } from '../../outcome'
import { beside } from '../beside'
import { now } from '../clock'
import { type Person, personByAccount } from './people'

type Secret = keyof Person['secrets']

export const hashPassword = (password: string, salt = randomBytes(16).toString('hex')) =>
  `${salt}:${scryptSync(password, salt, 32).toString('hex')}`

export const isSame = (password: unknown, hash: string) =>
  typeof password === 'string' &&
  hash !== '' &&
  timingSafeEqual(Buffer.from(hashPassword(password, hash.split(':')[0])), Buffer.from(hash))

const [most, pause] = [5, 900]

/** How many were wrong in a row, and when the last one was. */
const failures = beside(() => new Map<string, { count: number; time: number }>())
const nameOf = (secret: Secret, whose: number | string) => `${secret} ${whose}`

/** After some wrong passwords none is taken for a while, the right one neither: otherwise they could be tried out. */
export function check(world: World, name: string, wrong: string, isRight: () => boolean) {
  const all = failures(world)
  const { count, time } = all.get(name) ?? { count: 0, time: 0 }
  const left = time + pause - now(world)
  const stop = (seconds: number) => refuse(`密码输错次数过多，请${Math.ceil(seconds / 60)}分钟后再试`)
  if (count === most && left > 0) stop(left)
  if (isRight()) return void all.delete(name)
  const failed = (count % most) + 1
  all.set(name, { count: failed, time: now(world) })
  if (failed === most) stop(pause)
  refuse(wrong)
}

/** Who comes in with it. An account that nobody has is refused in the same way, so that one learns nothing of it. */
export function checkPassword(world: World, account: string, password: string) {
  const person = personByAccount(world, account)
  const isRight = () => Boolean(person && isSame(password, person.secrets.password))
  check(world, nameOf('password', person?.id ?? account), '账号或密码不正确', isRight)
  return person!
}

/** Asked for before somebody spends what is on their account. */
export const checkPayPassword = (world: World, { id, secrets }: Person, password = '') =>
  check(world, nameOf('payPassword', id), counterTexts.wrongPassword, () =>
    isSame(password, secrets.payPassword),
  )

const rules: Record<Secret, [RegExp, string]> = {
  password: [/^.{6,12}$/s, '密码应为6-12个字符'],
  payPassword: [/^\d{6}$/, '支付密码为6位数字'],
}

/** Sets a new one once `prove` has let it pass, as with the code of a text message. */
export function setPassword(world: World, person: Person, secret: Secret, value: string, prove: () => void) {
  const [rule, lack] = rules[secret]
  if (!rule.test(value)) refuse(lack)
  prove()
  person.secrets = { ...person.secrets, [secret]: hashPassword(value) }
  failures(world).delete(nameOf(secret, person.id))
}
