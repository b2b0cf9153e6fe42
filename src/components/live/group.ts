import type { Live } from '@/api/live'
import { listen } from '@/platform/events'
import { insist } from '@/platform/insist'
import { call, isLost, type Reply } from '@/platform/request'
import { randomId } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { user } from '@/store/user'
import { wasDone } from '@/ui/forms/surely'

type Group = Live['liveid']

const key = 'corvex:tab'
/**
 * Somebody may have a room open in several tabs, and each comes and goes by itself. Its name outlives a reload. It is only
 * kept for that moment: a tab that is made of this one takes along what is kept.
 */
export const tab = sessionStorage.getItem(key) ?? randomId()
sessionStorage.removeItem(key)
addEventListener('pagehide', () => sessionStorage.setItem(key, tab))

/** What was told last of each room, and the attempts to tell it. */
const last = new Map<Group, Promise<void>>()
const attempts = new Map<Group, ReturnType<typeof insist>>()

/**
 * Who turns back at once comes in only after they have gone out: the server might hear of it in another order. Nobody
 * waits long for that: where the server has heard of it late, it is told once more what came after. What gets lost is
 * told again, until there is something else to tell.
 */
function inTurn(group: Group, act: () => Promise<Reply<unknown>>) {
  attempts.get(group)?.end()
  const attempt = insist(next)
  attempts.set(group, attempt)
  async function tell(before?: Promise<void>) {
    const isLate = await Promise.race([before, wait(3000).then(() => true)])
    if (isLate) void before!.then(() => void (attempts.get(group) === attempt && next()))
    attempt.note(!user.isLogin || !isLost(await act()))
  }
  function next() {
    const told = tell(last.get(group))
    last.set(group, told)
    return told
  }
  return next()
}

/** From now on the tab hears what happens in a room. */
export const joinGroup = (liveid: Group) =>
  inTurn(liveid, () => call('POST /corvex.live/joinGroup', { liveid, tab }, { background: true }))

/** Says something to all in a room. Has it been let through? Whoever hears themselves needs no answer. */
export async function sayTo(group: Group, message: string) {
  let isHeard = false
  const deafen = listen('onLiveMessage', ({ form, message: { text } }) => {
    isHeard ||= form.id === user.id && text === message
  })
  const isSaid = await wasDone(call('GET /corvex/live/send', { message, group }), async () => isHeard)
  deafen()
  return isSaid
}

/** Viewers leave as `play`, anchors as `rtmp`, or as nothing while they look at something else. */
export const leaveGroup = (group: Group, type: 'play' | 'rtmp' | '') =>
  inTurn(group, () =>
    type
      ? call('GET /corvex/live/unload', { group, type, tab }, { background: true })
      : call('GET /corvex/live/leaveGroup', { group, type, tab }, { background: true }),
  )
