import type { World } from '..'
import { refuse } from '../../outcome'
import { tell } from '../chat/notices'
import { now } from '../clock'
import { personById } from './people'

/**
 * Who invited whom, who is whose friend, and for whose account somebody earns who pays with Alipay. Partners, fans and
 * inviters follow from these rows.
 */
export interface Relation {
  kind: 'invited' | 'friend' | 'earner'
  from: number
  to: number
  createtime: number
  /** By scanning a code. */ scanned?: true
}

export const relate = (
  world: World,
  kind: Relation['kind'],
  from: number,
  to: number,
  facts: Pick<Relation, 'scanned'> = {},
) => {
  if (!related(world, kind, from).includes(to))
    world.relations.push({ kind, from, to, createtime: now(world), ...facts })
}

/** The numbers of those whom `from` invited or befriended. */
export const related = (world: World, kind: Relation['kind'], from: number) =>
  world.relations.filter(row => row.kind === kind && row.from === from).map(row => row.to)

export const inviterOf = (world: World, id: number) => {
  const row = world.relations.find(row => row.kind === 'invited' && row.to === id)
  return row && personById(world, row.from)
}

/** Nobody is invited by themselves, or by people that they have brought along. */
export function canInvite(world: World, id: number, inviter: number) {
  for (let above: number | undefined = inviter; above; above = inviterOf(world, above)?.id)
    if (above === id) return false
  return true
}

/** Somebody's inviter stays the same for good, and hears of it. */
export function acceptInviter(world: World, id: number, inviter: number, facts?: Pick<Relation, 'scanned'>) {
  if (!canInvite(world, id, inviter)) refuse('不能填写自己或自己邀请的好友')
  if (inviterOf(world, id)) return
  relate(world, 'invited', inviter, id, facts)
  const { nickname } = personById(world, id)!
  tell(world, inviter, 'notice', '新增消费合伙人通知', '', { nickname })
}
