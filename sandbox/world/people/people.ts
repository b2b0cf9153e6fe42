import { createHash } from 'node:crypto'
import type { World } from '..'
import type { SharedRecords } from '../../../src/api/share'
import type { Privacy, Profile, UserInfo } from '../../../src/api/user'
import { refuse } from '../../outcome'
import { isStored } from '../../uploads'
import { nextId, now } from '../clock'
import { randomCode } from '../random'
import { book } from '../money/ledger'
import { readName } from './names'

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
  | 'pay_switch'
  | 'use_account'
  | 'wx_code'
>

/** Where else people have an account that they can come in with. */
export type Service = 'weixin' | 'alipay' | 'qq' | 'weibo' | 'xiaomi' | 'apple'

/** A person's account at another service. */
interface Third {
  /** Nothing where it was only named for payouts. */
  openid: string
  nickname: string
  /** What was entered for payouts. */
  account?: string
}

/** What a person has told or reached, named as in the user record, and what nobody else may see. */
export interface Person extends Shown, Privacy {
  id: number
  thirds: Partial<Record<Service, Third>>
  secrets: { password: string; payPassword: string }
  /** What only those know who were sent a link: to this person's red packet, and to their records of each kind. */
  linkCodes: { packet: string; records: Record<SharedRecords, string> }
}

export const personById = (world: World, id: number) => world.people.find(person => person.id === id)

export const personByMobile = (world: World, mobile: string) =>
  mobile ? world.people.find(person => person.mobile === mobile) : undefined

/** An account goes by its name or its number. */
export const personByAccount = (world: World, account: string) =>
  personByMobile(world, account) ?? world.people.find(person => person.username === account)

/** The number that friends know a person by. */
export const inviteCode = (id: number) => String(800_000 + id)

/** Nobody can give anything to who has left. */
export const personByInviteCode = (world: World, code: string) =>
  world.people.find(person => inviteCode(person.id) === code && !hasLeft(person))

/** For what has to be known again, and not read. */
export const digest = (text: string) => createHash('sha256').update(text).digest('hex')

export const newcomer = (id: number, mobile: string, jointime: number): Person => ({
  id,
  mobile,
  jointime,
  username: mobile || `dovena${id}`,
  nickname: `用户${(mobile || String(id)).slice(-4)}`,
  avatar: '/demo/face/smiling-face.svg',
  bio: '',
  gender: 0,
  birthday: '',
  contribution: 0,
  is_show_msg: 0,
  level_id: 1,
  level: 1,
  marketing_level: 0,
  pay_switch: 0,
  use_account: '',
  wx_code: '',
  turn_on_recommend: 'Y',
  ad_impressions: 'Y',
  thirds: {},
  secrets: { password: '', payPassword: '' },
  linkCodes: {
    packet: randomCode(),
    records: { packets: randomCode(), subsidies: randomCode(), dividend: randomCode() },
  },
})

/** With an account of another service. Where that takes money, they hear of payouts from then on, until they turn it off. */
export const tied = (
  thirds: Person['thirds'],
  service: Service,
  account: Partial<Third> & Pick<Third, 'nickname'>,
): Partial<Person> => ({
  thirds: { ...thirds, [service]: { openid: '', ...thirds[service], ...account } },
  ...((service === 'weixin' || service === 'alipay') && { pay_switch: 1 }),
})

/** What a person can be known by: the number, and the accounts of other services. */
export const namesOf = ({ mobile, thirds = {} }: Partial<Person>) =>
  [mobile, ...Object.values(thirds).map(({ openid }) => openid)].flatMap(name => name || []).map(digest)

export const hasLeft = (person: Person) => !namesOf(person).length

/** What those are called who have left. */
export const formerName = '已注销用户'

/**
 * Refuses a number or an account of another service that is somebody else's, or was until they left for good. Everybody has
 * one account: ask this wherever a person gets such a name.
 */
export function mayBeKnownBy(world: World, facts: Partial<Person>, person?: Person) {
  const names = namesOf(facts)
  if (names.some(name => world.farewells.includes(name))) refuse('该手机号或微信的账户已注销，无法再次申请')
  const isOther = (other: Person) => other !== person && namesOf(other).some(name => names.includes(name))
  if (names.length && world.people.some(isOther)) refuse('该手机号或微信已绑定其他账号')
}

export function join(world: World, mobile: string, facts: Partial<Person> = {}) {
  mayBeKnownBy(world, { mobile, ...facts })
  const person = { ...newcomer(nextId(world), mobile, now(world)), ...facts }
  world.people.push(person)
  book(world, { user: person.id, account: 'free_coupon', amount: 60, kind: 'gift', title: '新人礼' })
  return person
}

const oneOf =
  (...values: unknown[]) =>
  (value: unknown) =>
    values.includes(value)
const isText = (most: number) => (value: unknown) => typeof value === 'string' && value.length <= most

/** What people may say about themselves, and choose. Pictures have to lie on the storage. */
const profile: { [Name in keyof Profile]: (value: unknown) => boolean } = {
  avatar: isStored,
  wx_code: isStored,
  nickname: isText(12),
  bio: isText(30),
  gender: oneOf(0, 1),
  birthday: value => value === '' || !Number.isNaN(Date.parse(String(value))),
  is_show_msg: oneOf(0, 1),
  use_account: oneOf('wechat', 'alipay'),
  turn_on_recommend: oneOf('Y', 'N'),
  ad_impressions: oneOf('Y', 'N'),
}

export function editProfile(person: Person, facts: Partial<Profile>) {
  const changes: Partial<Profile> = {}
  for (const [name, value] of Object.entries(facts) as [keyof Profile, unknown][]) {
    // What stays as it is may have come from another service.
    if (!Object.hasOwn(profile, name) || value === person[name]) continue
    // Uploads answer with whole addresses.
    const fact = profile[name] === isStored ? String(value).replace(/^https?:\/\/[^/]+\/cdn/, '') : value
    if (!profile[name](fact)) refuse('资料不符合要求')
    Object.assign(changes, { [name]: fact })
  }
  const { nickname } = changes
  Object.assign(person, changes, nickname !== undefined && { nickname: readName(nickname, '昵称') })
}

/** Who answers for the platform. */
export const service = 5
