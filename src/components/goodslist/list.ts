import { reactive, ref } from 'vue'
import type { GoodsQuery } from '@/api/product'
import { usePagedList } from '@/ui/lists/paged'
import { onVisit, usePage } from '@/platform/page'
import { call } from '@/platform/request'
import { type Conditions, firstQuery, put, type Start } from './question'

type Order = [GoodsQuery['sort'], GoodsQuery['order']]

/** What the tabs of the sort bar ask for. Another tap on 价格 turns its order round. */
export type Sorts = Record<'综合' | '销量' | '新上架' | '价格', Order>

/** How the mall's goods are sorted: those that sell, are new or cost most come first. */
export const mallSorts: Sorts = {
  综合: ['weigh', 'desc'],
  销量: ['sales', 'desc'],
  新上架: ['createtime', 'desc'],
  价格: ['price', 'desc'],
}

/** How the shelves of one shop are sorted. */
export const shelfSorts: Sorts = {
  综合: ['price', 'asc'],
  销量: ['sales', 'asc'],
  新上架: ['createtime', 'asc'],
  价格: ['price', 'asc'],
}

interface Options extends Start {
  sorts: Sorts
  /** What the list scrolls in, if not the page. */ scroller?: () => HTMLElement | null | undefined
  /** Asks at each show, and people keep their place. */ everyVisit?: boolean
}

/**
 * Goods of the mall, to be sorted and narrowed down. Lists differ in what they start with:
 * `useGoodsList({ sorts, conditions: { shop_id: [3, 'in'] } })`.
 */
export function useGoodsList({ sorts, scroller, everyVisit, ...start }: Options) {
  const params = reactive(firstQuery(start))
  const list = usePagedList(page => call('GET /corvex/product/lists', { ...params, page }))
  const filterIndex = ref(0)
  /** 1 as the table says, 2 the other way round, 0 while another tab is chosen. */
  const priceOrder = ref(0)
  const page = usePage()

  /** Asks the new question. Its answer is read from the top; from far below, the way there is cut short. */
  function restart() {
    const box = scroller ? scroller() : page.scroller
    box?.scrollTo({ top: Math.min(box.scrollTop, box.clientHeight) })
    box?.scrollTo({ top: 0, behavior: 'smooth' })
    return list.restart()
  }

  if (everyVisit) onVisit(list.renew)
  else void list.refresh()

  return reactive({
    list,
    params,
    filterIndex,
    priceOrder,
    tabs: Object.keys(sorts),
    sortBy(index: number) {
      const [name, [sort, order]] = Object.entries(sorts)[index]!
      const priced = name === '价格'
      if (index === filterIndex.value && !priced) return
      filterIndex.value = index
      priceOrder.value = priced ? (priceOrder.value === 1 ? 2 : 1) : 0
      Object.assign(params, { sort, order: priceOrder.value === 2 ? turned[order] : order })
      void restart()
    },
    narrow(conditions: Conditions) {
      put(params, conditions)
      void restart()
    },
  })
}

const turned = { asc: 'desc', desc: 'asc' } as const

export type GoodsList = ReturnType<typeof useGoodsList>
