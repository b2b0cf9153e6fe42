import type { World } from '..'
import type { Application } from '../../../src/api/alliance'
import { isMobile } from '../../../src/ui/forms/rules'
import { refuse } from '../../outcome'
import { isStored } from '../../uploads'
import { tell } from '../chat/notices'
import { now } from '../clock'
import { shopOf } from '../find/profiles'
import { ownStore } from '../merchants/merchants'
import { useCode } from '../people/codes'
import { isIdNumber } from '../people/identity'
import { readName } from '../people/names'
import type { Person } from '../people/people'
import { openShop } from './shops'

/** Somebody asks for a shop in the alliance's mall: looked at, granted, refused, or answered with a text. */
export interface Entry {
  user: number
  status: 2 | 3 | 4 | 6
  /** What is answered. */
  msg: string
  paper: Omit<Application, 'captcha'>
  createtime: number
}

const entryOf = (world: World, user: number) => world.entries.find(entry => entry.user === user)

/**
 * How it stands with somebody's shop there. Without an entry the registration decides, which is 5. That of a store is
 * used up: who has one is told where to apply.
 */
export function entryStatus(world: World, user: number) {
  if (shopOf(world, user)) return { status: 3, msg: '' }
  const begin = ownStore(world, user)
    ? { status: 6, msg: '您已有数店，请在商家入驻操作教程中申请联盟商城' }
    : { status: 5, msg: '' }
  const { status, msg } = entryOf(world, user) ?? begin
  return { status, msg }
}

const text = (most: number) => (value: unknown) =>
  typeof value === 'string' && Boolean(value.trim()) && value.length <= most
const like = (pattern: RegExp) => (value: unknown) => pattern.test(String(value))

/** In the order of the form. */
const checks: [name: keyof Application, isFine: (value: unknown) => boolean, lack: string][] = [
  ['avatar', isStored, '请上传商城logo'],
  ['shopname', text(30), '请设置商城名称'],
  ['discount', like(/^(3|5|10|15|20)$/), '请选择入驻折扣'],
  ['contacts', text(20), '请输入店铺联系人姓名'],
  ['mobile', isMobile, '请正确填写联系人手机号'],
  ['captcha', text(10), '请输入手机验证码'],
  ['password', like(/^\S{6,16}$/), '请设置6-16位密码'],
  ['legal_name', text(20), '请输入法人姓名'],
  ['idcard', isIdNumber, '请正确填写法人身份证号'],
  ['image', isStored, '请上传身份证人像面照片'],
  ['image2', isStored, '请上传身份证国徽面照片'],
  ['name', text(50), '请输入公司名称'],
  ['number', like(/^[\dA-Z]{18}$/i), '请正确填写统一社会信用代码'],
  ['license_pic', isStored, '请上传营业执照'],
]

export function apply(world: World, { id }: Person, { captcha, ...paper }: Application) {
  const { status } = entryStatus(world, id)
  if (status === 3) refuse('您已入驻线上联盟商城')
  if (status === 2) refuse('您的申请正在审核中，请耐心等待')
  const [, , lack] = checks.find(([name, isFine]) => !isFine({ ...paper, captcha }[name])) ?? []
  if (lack) refuse(lack)
  const shopname = readName(paper.shopname, '商城名称')
  useCode(world, 'mobilelogin', paper.mobile, captcha)
  dropEntry(world, id)
  world.entries.push({ user: id, status: 2, msg: '', paper: { ...paper, shopname }, createtime: now(world) })
}

/** Whoever registers after a refusal begins anew. What is being looked at goes its way. */
export function dropEntry(world: World, user: number) {
  world.entries = world.entries.filter(entry => entry.user !== user || entry.status === 2)
}

/** Refuses it, or only answers. */
export function turnAway(world: World, entry: Entry, reply = '') {
  Object.assign(entry, { status: reply ? 6 : 4, msg: reply })
  const why = reply || '平台拒绝了您的申请，可以重新申请。'
  tell(world, entry.user, 'notice', '联盟商城申请未通过', why)
}

/** The shop opens as it was applied for. */
export function grant(world: World, entry: Entry) {
  const { shopname, avatar, discount, mobile, password } = entry.paper
  entry.status = 3
  const sign = { shopname, avatar, discount: Number(discount), state: 1 } as const
  return openShop(world, { user: entry.user, mobile, password }, sign)
}
