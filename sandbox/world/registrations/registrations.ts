import type { World } from '..'
import type { Mandate, SentPaper, ShopType, Verify } from '../../../src/api/registration'
import { refuse } from '../../outcome'
import { dropEntry } from '../alliance/entries'
import { tell } from '../chat/notices'
import { nextId, now } from '../clock'
import { readName } from '../people/names'
import { inviteCode, type Person, personByInviteCode } from '../people/people'

/** Somebody wants to sell here, or does. Each person has one, which is corrected where it was refused. */
export interface Registration extends Verify {
  /** Whoever will own the store. */
  user: number
  /** Who has filed it, if they haven't done so themselves. */
  agent?: number
  kind: 'company' | 'personal'
  shop_type: ShopType
  /** As it was sent. */
  paper: Partial<SentPaper>
  createtime: number
}

export const isCorrectable = ({ audit_status, is_edit }: Verify) =>
  'NF'.includes(audit_status) && is_edit === 1

/**
 * Papers are the business of whoever has filed them. Those that an agent has filed are the owner's as well once they lead to
 * something: approved, or to be corrected.
 */
const isFor =
  ({ id }: Person) =>
  (registration: Registration) => {
    const { user, agent = user, audit_status } = registration
    return agent === id || (user === id && (audit_status === 'Y' || isCorrectable(registration)))
  }

/** One's own, or that of somebody for whom one has filed it. */
export function registrationFor(world: World, me: Person, { is_agent, user_id = '' }: Mandate) {
  const owner = is_agent === '1' ? personByInviteCode(world, user_id) : me
  return world.registrations.filter(isFor(me)).find(({ user }) => user === owner?.id)
}

export const registrationById = (world: World, me: Person, id: number) =>
  world.registrations.filter(isFor(me)).find(registration => registration.id === id) ??
  refuse('没有找到这份入驻资料')

export const filedBy = (world: World, agent: number) =>
  world.registrations.filter(registration => registration.agent === agent).reverse()

const plain = (paper: Partial<SentPaper>): Partial<SentPaper> =>
  Object.fromEntries(Object.entries(paper).filter(([, value]) => ['string', 'number'].includes(typeof value)))

/**
 * Files a new registration, or corrects the one that was refused. Owners needn't wait for what others have filed for them:
 * their own papers take its place, and are theirs alone.
 */
export function register(world: World, me: Person, kind: Registration['kind'], sent: SentPaper) {
  const byAgent = sent.is_agent === '1'
  const owner = byAgent
    ? (personByInviteCode(world, sent.id_number) ?? refuse('没有找到入驻的商家用户，请核对ID'))
    : me
  const isOwner = owner.id === me.id
  const known = world.registrations.find(({ user }) => user === owner.id)
  if (known && isFor(me)(known)) {
    if (known.audit_status === 'A') refuse('资料正在审核中，请耐心等待')
    if (!isCorrectable(known)) refuse(known.audit_status === 'Y' ? '您已入驻成功' : '资料暂时不能修改')
  } else if (known && !isOwner) refuse('这位商家已经提交过入驻资料')
  const { is_agent, reg_id, ...paper } = sent
  if (paper.short_name) paper.short_name = readName(paper.short_name, '商户简称')
  const filing = {
    ...{ kind, paper: plain(paper), shop_type: Number(paper.shop_type) === 2 ? (2 as const) : (1 as const) },
    ...{ audit_status: 'A' as const, is_edit: 0 as const, audit_desc: '' },
    agent: byAgent ? me.id : undefined,
  }
  if (isOwner) dropEntry(world, owner.id)
  if (known) return Object.assign(known, filing)
  const registration: Registration = {
    ...{ id: nextId(world), user: owner.id, createtime: now(world) },
    ...filing,
  }
  world.registrations.push(registration)
  if (!isOwner) {
    const who = `${me.nickname}（用户ID：${inviteCode(me.id)}）`
    const what = `${who}为您提交了商家入驻资料。您也可以在“商家入驻”中提交自己的资料，以您提交的为准。`
    tell(world, owner.id, 'notice', '有人为您提交了入驻资料', what)
  }
  return registration
}

export function turnDown(world: World, registration: Registration, audit_desc: string, correctable: boolean) {
  Object.assign(registration, { audit_status: 'N', audit_desc, is_edit: correctable ? 1 : 0 })
  const more = correctable ? '请在“商家入驻”中修改后重新提交。' : ''
  tell(world, registration.user, 'notice', '入驻审核未通过', `${audit_desc}。${more}`)
}
