import type { World } from '..'
import { findGoods } from './find'
import { categories } from '../site/site'

/** What people have searched for, and how often. */
export interface Searched {
  id: number
  keywords: string
  times: number
}

const popular = (world: World) => [...world.searches].sort((a, b) => b.times - a.times)

export const hotSearches = (world: World) =>
  popular(world)
    .slice(0, 10)
    .map(({ id, keywords }, place) => ({ id, keywords, flag: place < 3 ? 'hot' : '' }))

export function noteSearch(world: World, keywords: string) {
  const known = world.searches.find(search => search.keywords === keywords)
  if (known) known.times++
  else world.searches.push({ id: world.searches.length + 1, keywords, times: 1 })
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
