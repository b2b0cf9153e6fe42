import { ref } from 'vue'
import type { Partner, StorePartner } from '@/api/fans'
import { asPage, usePagedList } from '@/lists/paged'
import { call } from '@/platform/request'

/** A row of either level; only those with a store have one. */
export type AnyPartner = Partner & Partial<StorePartner>

/** The partners of a level, and how many there are altogether. Whoever looks for one of them adds the text. */
export function usePartners(
  question: () => { level_id: number; id_number?: string } = () => ({ level_id: 2 }),
) {
  const count = ref(0)
  const list = usePagedList<AnyPartner>(async page => {
    const reply = await call('GET /corvex.user/fans', { ...question(), page })
    if (reply.code !== 1) return reply
    const { fans_list, totalCount } = reply.data
    if (totalCount) count.value = totalCount
    return { ...reply, data: asPage(fans_list, page, fans_list.length ? page + 1 : page) }
  })
  return { list, count }
}
