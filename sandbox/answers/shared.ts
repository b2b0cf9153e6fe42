import type { Shared, SharedRecords } from '../../src/api/share'
import { refuse } from '../outcome'
import type { Question } from '../question'
import type { World } from '../world'
import { personByInviteCode } from '../world/people/people'

/**
 * Whose records they are: the asker's own, or those of the friend whose link they have followed. That one's order numbers
 * stay hidden. No link shows what a store gets for its rent.
 */
export function recordsOf(
  { world, me, send }: Pick<Question, 'world' | 'me'> & { send: Shared },
  kind: SharedRecords | 'rent',
) {
  const asker = me()
  const { id } = send.from && send.invite_code ? senderOf(world, send, kind) : asker
  const numberOf = (text: string) =>
    id === asker.id || !text ? text : text.replace(/^(.{4}).+(.{4})$/, '$1****$2')
  return { id, numberOf }
}

function senderOf(world: World, { invite_code = '', view_code }: Shared, kind: SharedRecords | 'rent') {
  const sender = personByInviteCode(world, invite_code)
  if (!sender || kind === 'rent' || sender.linkCodes.records[kind] !== view_code)
    return refuse('分享链接已失效')
  return sender
}
