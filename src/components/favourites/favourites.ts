import type { GoodsType } from '@/api/product'
import { call, mapReply, ok, type Reply } from '@/platform/request'
import { setDynamic, statistics } from '@/store/statistics'

/** Begins or ends to follow whoever has this number; the answer says whether they are followed now. */
export const turnFollow = (id: string) =>
  mapReply(
    call('POST /corvex/find/user/setFindUser', { id, type: 'follow' }),
    ({ data }) => Number(data) !== 0,
  )

/** Keeps a badge in step. */
export const count = (badge: 'collection' | 'concern', on: boolean) =>
  setDynamic({ [badge]: Math.max(0, statistics.dynamic[badge] + (on ? 1 : -1)) })

/** Takes something out. The server turns what is there: what had been taken out elsewhere comes in, and has to go again. */
async function forget(badge: 'collection' | 'concern', turn: () => Promise<Reply<boolean>>) {
  const reply = await turn()
  if (!ok(reply)) return false
  if (reply.data) return ok(await turn())
  count(badge, false)
  return true
}

const goodsEndpoints = {
  goods: 'POST /corvex/product/follow',
  groups: 'POST /corvex/groups/product/follow',
} as const

export const forgetGoods = (type: GoodsType, id: number) =>
  forget('collection', () => call(goodsEndpoints[type], { id }))
export const forgetShop = (user_no: string) => forget('concern', () => turnFollow(user_no))
