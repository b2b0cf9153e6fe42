import type { World } from '..'
import type { GroupMessage as Shown } from '../../../src/api/centre'
import { refuse } from '../../outcome'
import { nextId, now } from '../clock'
import type { Merchant } from '../merchants/merchants'

/** What a merchant wants to tell all partners. The platform reads it first. */
export interface GroupMessage extends Shown {
  shop_id: number
}

/** The latest first. */
export const groupMessagesOf = (world: World, { id }: Merchant) =>
  world.groupMessages.filter(({ shop_id }) => shop_id === id).reverse()

const most = 200

export function requestGroupMessage(
  world: World,
  { id: shop_id }: Merchant,
  words: unknown,
  once: () => void,
) {
  const content = typeof words === 'string' ? words : ''
  if (!content.trim()) refuse('请输入群发内容')
  if (content.length > most) refuse(`群发内容最多${most}字`)
  once()
  world.groupMessages.push({ id: nextId(world), shop_id, content, status: 0, createtime: now(world) })
}
