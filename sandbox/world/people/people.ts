import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import type { World } from '..'
import type { UserInfo } from '../../../src/api/user'
import { refuse } from '../../outcome'
import { nextId, now } from '../clock'

type Shown = Pick<
  UserInfo,
  | 'username'
  | 'nickname'
  | 'avatar'
  | 'mobile'
  | 'bio'
  | 'gender'
  | 'birthday'
  | 'jointime'
  | 'contribution'
  | 'is_show_msg'
  | 'level_id'
  | 'level'
  | 'marketing_level'
  | 'business_num'
  | 'pay_switch'
  | 'use_account'
  | 'wx_code'
>

/** Where else people have an account that they can come in with. */
export type Service = 'weixin' | 'alipay' | 'qq' | 'weibo' | 'xiaomi' | 'apple'

/** What a person has told or reached, named as in the user record, and what nobody else may see. */
export interface Person extends Shown {
  id: number
  thirds: Partial<Record<Service, { openid: string; nickname: string }>>
  secrets: { password: string; payPassword: string }
}

export const personById = (world: World, id: number) => world.people.find(person => person.id === id)

export const personByMobile = (world: World, mobile: string) =>
  mobile ? world.people.find(person => person.mobile === mobile) : undefined

/** An account goes by its name or its number. */
export const personByAccount = (world: World, account: string) =>
  personByMobile(world, account) ?? world.people.find(person => person.username === account)

/** The number that friends know a person by. */
export const inviteCode = (id: number) => String(800_000 + id)

export const personByInviteCode = (world: World, code: string) =>
  world.people.find(({ id }) => inviteCode(id) === code)

export const hashPassword = (password: string, salt = randomBytes(16).toString('hex')) =>
  `${salt}:${scryptSync(password, salt, 32).toString('hex')}`

export const samePassword = (password: string, hash: string) =>
  hash !== '' && timingSafeEqual(Buffer.from(hashPassword(password, hash.split(':')[0])), Buffer.from(hash))

/** Six digits, asked for before somebody spends what is on their account. */
export const hashPayPassword = (password: string) =>
  /^\d{6}$/.test(password) ? hashPassword(password) : refuse('支付密码为6位数字')

export function checkPayPassword({ secrets }: Person, password = '') {
  if (!samePassword(password, secrets.payPassword)) refuse('密码错误')
}

export const newcomer = (id: number, mobile: string, jointime: number): Person => ({
  id,
  mobile,
  jointime,
  username: mobile || `dovena${id}`,
  nickname: `用户${mobile.slice(-4)}`,
  avatar: '/demo/face/smiling-face.svg',
  bio: '',
  gender: 0,
  birthday: '',
  contribution: 0,
  is_show_msg: 0,
  level_id: 1,
  level: 1,
  marketing_level: 0,
  business_num: 0,
  pay_switch: 0,
  use_account: '',
  wx_code: '',
  thirds: {},
  secrets: { password: '', payPassword: '' },
})

export function join(world: World, mobile: string, facts: Partial<Person> = {}) {
  const person = { ...newcomer(nextId(world), mobile, now(world)), ...facts }
  world.people.push(person)
  return person
}

/** What people may say about themselves. A picture has to lie on the storage. */
const profile = {
  avatar: (value: unknown) => /^\/(upload|demo\/face)\//.test(String(value)),
  nickname: (value: unknown) => typeof value === 'string' && value.length <= 12,
  bio: (value: unknown) => typeof value === 'string' && value.length <= 30,
  gender: (value: unknown) => value === 0 || value === 1,
  birthday: (value: unknown) => value === '' || !Number.isNaN(Date.parse(String(value))),
}

export function editProfile(person: Person, facts: Partial<Pick<Person, keyof typeof profile>>) {
  const avatar = facts.avatar?.replace(/^https?:\/\/[^/]+\/cdn/, '')
  const known = Object.entries({ ...facts, ...(avatar && { avatar }) }).filter(([name]) =>
    Object.hasOwn(profile, name),
  )
  if (!known.every(([name, value]) => profile[name as keyof typeof profile](value))) refuse('资料不符合要求')
  Object.assign(person, Object.fromEntries(known))
}

/** Who answers for the platform. */
export const service = 5
