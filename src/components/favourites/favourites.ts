import { nextTick } from 'vue'
import type { GoodsType } from '@/api/product'
import { wasDone } from '@/ui/forms/surely'
import { useSwitch } from '@/ui/forms/switch'
import type { PagedList } from '@/ui/lists/paged'
import { emit, listen } from '@/platform/events'
import { call, mapReply, type Reply } from '@/platform/request'
import { countBadge } from '@/store/statistics'
import { refreshUser } from '@/store/user'

/** Begins or ends to follow whoever has this number; the answer says whether they are followed now. */
const turnFollow = (id: string) =>
  mapReply(
    call('POST /corvex/find/user/setFindUser', { id, type: 'follow' }),
    ({ data }) => Number(data) !== 0,
  )

/** Does the user follow whoever has this number? */
export const askFollowed = (id: string) =>
  mapReply(call('POST /corvex/find/user/userInfo', { id }), ({ isFollow }) => isFollow)

/**
 * Whoever is followed in one place is so wherever else they show, also on the pages below: those needn't ask again, which
 * would count as a view. What comes back notes a change that was made here, and tells the others.
 */
export function useSameFollow(userNo: () => string, isOn: () => boolean, note: (on: boolean) => void) {
  listen('followed', news => void (news.userNo === userNo() && news.on !== isOn() && note(news.on)))
  return (on: boolean) => {
    note(on)
    // What shares the state of this place has it by then.
    void nextTick(() => emit('followed', { userNo: userNo(), on }))
  }
}

/** Follows a shop or a person with one tap and ends it with the next, as `useSwitch` does. The badge counts shops alone. */
export function useFollow(
  whom: () => { userNo: string; isShop: boolean },
  isOn: () => boolean,
  note: (on: boolean) => void,
) {
  const tell = useSameFollow(() => whom().userNo, isOn, note)
  return useSwitch(
    isOn,
    on => {
      tell(on)
      if (whom().isShop) countBadge('concern', on)
    },
    () => turnFollow(whom().userNo),
    () => askFollowed(whom().userNo),
  )
}

/**
 * Takes something out, and its row from the list. The server turns what is there: what had been taken out elsewhere comes
 * in, and has to go again. Where an answer got lost or was a refusal, the list tells.
 */
async function forget<T>(
  badge: 'collection' | 'concern',
  list: PagedList<T>,
  key: unknown,
  turn: () => Promise<Reply<boolean>>,
) {
  const others = () => list.items.filter(row => list.keyOf(row) !== key)
  async function isGone() {
    await list.renew()
    return others().length === list.items.length
  }
  const asked = turn()
  if (!(await wasDone(asked, isGone))) return false
  const reply = await asked
  const cameIn = reply.code === 1 && reply.data
  if (cameIn && !(await wasDone(turn(), isGone))) return false
  if (reply.code === 1 && !cameIn) countBadge(badge, false)
  else void refreshUser()
  list.items = others()
  return true
}

const goodsEndpoints = {
  goods: 'POST /corvex/product/follow',
  groups: 'POST /corvex/groups/product/follow',
} as const

export const forgetGoods = <T>(list: PagedList<T>, type: GoodsType, id: number) =>
  forget('collection', list, id, () => call(goodsEndpoints[type], { id }))

export async function forgetShop<T>(list: PagedList<T>, userNo: string) {
  const isGone = await forget('concern', list, userNo, () => turnFollow(userNo))
  if (isGone) emit('followed', { userNo, on: false })
  return isGone
}
