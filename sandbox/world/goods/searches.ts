import type { World } from '..'
import { dateText, now } from '../clock'
import { findGoods } from './find'
import { categories } from '../site/site'

/** What people have searched for, and how often. */
export interface Searched {
  id: number
  keywords: string
  times: number
  /** Those who have searched for it, while they are few: it may be a name or a number that is nobody else's business. */
  by?: number[]
  /** Those who have on this day: more of that doesn't count. */
  latest?: { date: string; by: number[] }
}

const several = 3

const popular = (world: World) => world.searches.filter(({ by }) => !by).sort((a, b) => b.times - a.times)

export const hotSearches = (world: World) =>
  popular(world)
    .slice(0, 10)
    .map(({ id, keywords }, place) => ({ id, keywords, flag: place < 3 ? 'hot' : '' }))

/** Notes what somebody searched for, once a day. Guests can't be told apart, and count as one of the few. */
export function noteSearch(world: World, keywords: string, user = 0) {
  let search = world.searches.find(search => search.keywords === keywords)
  if (!search) world.searches.push((search = { id: world.searches.length + 1, keywords, times: 0, by: [] }))
  const date = dateText(now(world))
  if (search.latest?.date !== date) search.latest = { date, by: [] }
  if (search.latest.by.includes(user)) return
  if (user) search.latest.by.push(user)
  search.times++
  if (search.by && !search.by.includes(user)) search.by.push(user)
  if (search.by?.length === several) delete search.by
}

/** Searches and names of goods that hold the text, and the categories where such goods stand. */
export function suggest(world: World, text: string) {
  const goods = findGoods(world, { search: text, sort: 'sales', order: 'desc' })
  const names = goods.map(({ title }) => title.split(' ')[0]!)
  const searched = popular(world).map(({ keywords }) => keywords)
  const words = new Set([...searched, ...names].filter(words => words.includes(text) && words !== text))
  const shelves = new Set(goods.map(({ category_id }) => category_id))
  return {
    searchList: [...words].slice(0, 8).map(keywords => ({ keywords })),
    categoryList: categories
      .flatMap(category => [category, ...category.childlist])
      .filter(({ id, name }) => name.includes(text) || shelves.has(id))
      .slice(0, 4)
      .map(({ id, name }) => ({ id, name })),
  }
}
