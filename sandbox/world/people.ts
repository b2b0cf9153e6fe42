import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import type { World } from '.'
import type { UserInfo } from '../../src/api/user'
import { refuse } from '../outcome'
import { day, nextId, now } from './clock'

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

const newcomer = (id: number, mobile: string, jointime: number): Person => ({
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

/** The people that journeys and visitors sign in as. */
export const demo = { member: 1, newcomer: 2, merchant: 3, friend: 4 }

/** Who answers for the platform. */
export const service = 5

const face = (icon: string) => `/demo/face/${icon}.svg`

/** Nickname and picture of the many others: partners, buyers, reviewers. */
const others = [
  ['苏念', 'woman-light'],
  ['周子墨', 'man-light'],
  ['云朵妈妈', 'woman-curly-hair-light'],
  ['老罗爱喝茶', 'man-beard-light'],
  ['糖糖', 'girl-light'],
  ['许知远', 'student-light'],
  ['阿杰', 'boy-light'],
  ['梅姐', 'older-person-light'],
  ['江南小厨', 'cook-light'],
  ['程予安', 'person-light'],
  ['橘猫不胖', 'cat-face'],
  ['何以晴', 'woman-office-worker-light'],
  ['赵师傅', 'mechanic-light'],
  ['沈青禾', 'artist-light'],
  ['大鹏', 'man-curly-hair-light'],
  ['月半小夜曲', 'singer-light'],
  ['唐果', 'child-light'],
  ['秦岭', 'farmer-light'],
  ['叶子', 'woman-red-hair-light'],
  ['方圆', 'scientist-light'],
  ['徐来', 'pilot-light'],
  ['一颗柠檬', 'lemon'],
  ['韩冬', 'man-light'],
  ['白露', 'woman-white-hair-light'],
] as const

/** Hashing takes its time, so the demo people share their secrets. */
let demoSecrets: Person['secrets'] | undefined

export function seedPeople(world: World): Person[] {
  const today = now(world)
  const person = (id: number, mobile: string, days: number, facts: Partial<Person>): Person => ({
    ...newcomer(id, mobile, today - days * day),
    ...facts,
  })
  const secrets = (demoSecrets ??= {
    password: hashPassword('dovena123'),
    payPassword: hashPassword('123456'),
  })
  return [
    person(demo.member, '13800000001', 420, {
      nickname: '林小满',
      avatar: face('woman-light'),
      bio: '把日子过成喜欢的样子',
      gender: 0,
      birthday: '1995-05-21',
      contribution: 2680,
      is_show_msg: 1,
      level_id: 4,
      level: 6,
      marketing_level: 1,
      business_num: 2,
      thirds: { weixin: { openid: 'weixin-1', nickname: '林小满' } },
      secrets,
    }),
    person(demo.newcomer, '13800000002', 0, { nickname: '小满的邻居', avatar: face('boy-light') }),
    person(demo.merchant, '13800000003', 300, {
      nickname: '顾掌柜',
      avatar: face('man-beard-light'),
      bio: '山野茶铺，开门迎客',
      gender: 1,
      birthday: '1986-11-02',
      contribution: 1320,
      is_show_msg: 1,
      level_id: 3,
      level: 5,
      marketing_level: 2,
      business_num: 5,
      secrets,
    }),
    person(demo.friend, '13800000004', 200, {
      nickname: '陈大海',
      avatar: face('man-light'),
      bio: '爱跑步，爱吃面',
      gender: 1,
      birthday: '1993-08-16',
      contribution: 460,
      is_show_msg: 1,
      level_id: 2,
      level: 3,
      secrets,
    }),
    person(service, '', 900, { nickname: '客服小Dov', avatar: face('headphone') }),
    ...others.map(([nickname, icon], index) =>
      person(11 + index, `139${String(11_000_000 + index * 731_117).slice(0, 8)}`, 15 + index * 9, {
        nickname,
        avatar: face(icon),
        gender: index % 2 ? 1 : 0,
        level_id: 1 + (index % 4),
        level: 1 + (index % 6),
        contribution: index * 35,
      }),
    ),
  ]
}
