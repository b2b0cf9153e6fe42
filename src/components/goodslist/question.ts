import type { Comparison, GoodsField, GoodsQuery } from '@/api/product'

/** What goods must have, and how that is compared. `undefined` takes a condition away. */
export type Conditions = Partial<Record<GoodsField, [value: string | number, by?: Comparison] | undefined>>

export interface Start extends Partial<Pick<GoodsQuery, 'search' | 'type'>> {
  /** What the first question is sorted by. */ sort?: GoodsQuery['sort']
  conditions?: Conditions
}

/** What a list of goods asks for at first. */
export function firstQuery({ search = '', sort = 'price', type, conditions = {} }: Start) {
  const query: Omit<GoodsQuery, 'page'> = { search, sort, order: 'asc', type, filter: {}, op: {} }
  put(query, conditions)
  return query
}

export function put({ filter, op }: Pick<GoodsQuery, 'filter' | 'op'>, conditions: Conditions) {
  for (const field of Object.keys(conditions) as GoodsField[])
    [filter[field], op[field]] = conditions[field] ?? []
}
