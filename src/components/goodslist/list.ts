import { reactive, ref } from 'vue'
import type { Comparison, GoodsField, GoodsQuery } from '@/api/product'
import { usePagedList } from '@/ui/lists/paged'
import { onShow, usePage } from '@/platform/page'
import { call } from '@/platform/request'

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

/** What goods must have, and how that is compared. `undefined` takes a condition away. */
export type Conditions = Partial<Record<GoodsField, [value: string | number, by?: Comparison] | undefined>>

interface Start extends Partial<Pick<GoodsQuery, 'search' | 'type'>> {
  sorts: Sorts
  /** What the first question is sorted by. */ sort?: GoodsQuery['sort']
  conditions?: Conditions
  /** What the list scrolls in, if not the page. */ scroller?: () => HTMLElement | null | undefined
  /** Asks at each show, and people keep their place. */ everyVisit?: boolean
}

/**
 * Goods of the mall, to be sorted and narrowed down. Lists differ in what they start with:
 * `useGoodsList({ sorts, conditions: { shop_id: [3, 'in'] } })`.
 */
export function useGoodsList({
  sorts,
  sort = 'price',
  conditions = {},
  search = '',
  type,
  scroller,
  everyVisit,
}: Start) {
  const params: Omit<GoodsQuery, 'page'> = reactive({
    search,
    sort,
    order: 'asc',
    type,
    filter: {},
    op: {},
  })
  const list = usePagedList(page => call('GET /corvex/product/lists', { ...params, page }))
  const filterIndex = ref(0)
  /** 1 as the table says, 2 the other way round, 0 while another tab is chosen. */
  const priceOrder = ref(0)
  const page = usePage()

  function put(conditions: Conditions) {
    for (const field of Object.keys(conditions) as GoodsField[])
      [params.filter[field], params.op[field]] = conditions[field] ?? []
  }

  /** Asks the new question. Its answer is read from the top; from far below, the way there is cut short. */
  function restart() {
    const box = scroller ? scroller() : page.scroller
    box?.scrollTo({ top: Math.min(box.scrollTop, box.clientHeight) })
    box?.scrollTo({ top: 0, behavior: 'smooth' })
    return list.restart()
  }

  put(conditions)
  if (everyVisit) onShow(list.renew)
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
      put(conditions)
      void restart()
    },
  })
}

const turned = { asc: 'desc', desc: 'asc' } as const

export type GoodsList = ReturnType<typeof useGoodsList>
