import type { Comparison, GoodsField, GoodsQuery } from '@/api/product'

/** What goods must have, and how that is compared. `undefined` takes a condition away. */
export type Conditions = Partial<Record<GoodsField, [value: string | number, by?: Comparison] | undefined>>

/** `sort` and `order` are those of the first question. */
export interface Start extends Partial<Pick<GoodsQuery, 'search' | 'sort' | 'order' | 'type'>> {
  conditions?: Conditions
}

/** What a list of goods asks for at first. */
export function firstQuery({ search = '', sort = 'price', order = 'asc', type, conditions = {} }: Start) {
  const query: Omit<GoodsQuery, 'page'> = { search, sort, order, type, filter: {}, op: {} }
  put(query, conditions)
  return query
}

export function put({ filter, op }: Pick<GoodsQuery, 'filter' | 'op'>, conditions: Conditions) {
  for (const field of Object.keys(conditions) as GoodsField[])
    [filter[field], op[field]] = conditions[field] ?? []
}
