import { ref } from 'vue'
import type { Partner, PartnerIncome, StorePartner } from '@/api/partners'
import { untilEmpty, usePagedList } from '@/ui/lists/paged'
import { onDay } from '@/platform/page'
import { call, mapReply } from '@/platform/request'

/** A row of either level; only those with a store have one. */
export type AnyPartner = Partner & Partial<StorePartner>

/** An order may have earned something more than once. */
export const keyOfIncome = ({ ordersn, createtime, money }: Record<keyof PartnerIncome, unknown>) =>
  [ordersn, createtime, money].join()

/** The partners of a level, and how many there are altogether. Whoever looks for one of them adds the text. */
export function usePartners(
  question: () => { level_id: number; id_number?: string; role?: 2 } = () => ({ level_id: 2 }),
) {
  const count = ref<number>()
  const ask = (page: number) =>
    mapReply(call('GET /corvex.user/fans', { ...question(), page }), ({ fans_list, totalCount }) => {
      count.value = totalCount || (count.value ?? 0)
      return fans_list ?? []
    })
  const list = usePagedList<AnyPartner>(page => untilEmpty(page, ask(page)))
  // Most rows tell what they have brought today.
  onDay(() => list.state !== 'first' && list.renew())
  return { list, count }
}
