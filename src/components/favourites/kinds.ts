import type { Paged } from '@/api'
import type { GoodsType } from '@/api/product'
import { usePagedList, useTabLists } from '@/ui/lists/paged'
import type { Reply } from '@/platform/request'

export const kinds: GoodsType[] = ['goods', 'groups']

/** Goods of the mall under one tab, and those that people buy together under the other. */
export const useKinds = <T>(
  ask: (type: GoodsType, page: number) => Promise<Reply<Paged<T>>>,
  keyOf: (row: T) => unknown,
) => useTabLists(kinds.map(type => usePagedList(page => ask(type, page), keyOf)))
