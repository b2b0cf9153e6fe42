/*
 * Puts together the article lists of the platform and the pages behind two adverts. Announcements
 * made in the world come first, then a fixed table whose ages are counted back from the world's
 * clock, so those dates move along with it. Both hold little more than ids: the words come from
 * findDocument, the view counts from viewsOf.
 */
import type { World } from '..'
import type { ArticleRow } from '../../../src/api/article'
import { day, now, timeText } from '../clock'
import { findDocument } from './documents'
import { viewsOf } from './lessons'

interface Publication {
  id: number
  image: string
  createtime: number
}

const banner = (name: string) => `/demo/cover/${name}.svg`
const photo = (icon: string) => `/demo/goods/${icon}/0.svg`

/** Documents that were announced before this world began, and those that answer common questions. */
const earlier: Record<'sys' | 'help' | 'new', [id: number, image: string, daysAgo: number][]> = {
  sys: [
    [198, banner('street'), 31],
    [5, banner('rules'), 74],
    [30, banner('member'), 120],
  ],
  help: [211, 212, 213, 214, 215, 216, 217].map((id, index) => [id, banner('safety'), 40 + index]),
  new: [441, 442, 443, 444].map((id, index) => [id, '', index * 3 + 0.3]),
}

/** The pictures of news, and what they are marked as. */
const news: Record<number, Pick<ArticleRow, 'image' | 'images' | 'flag' | 'flag_text'>> = {
  441: {
    image: photo('wrapped-gift'),
    images: ['wrapped-gift', 'teapot', 'strawberry', 'couch-and-lamp'].map(photo),
    flag: 'hot',
    flag_text: '热门',
  },
  442: { image: photo('convenience-store'), images: [], flag: 'recommend', flag_text: '推荐' },
  443: { image: photo('fuel-pump'), images: [], flag: '', flag_text: '' },
  444: { image: '', images: [], flag: 'index', flag_text: '首页' },
}

/** What the platform has published of a kind, the latest first. */
export function publications(world: World, type: keyof typeof earlier): ArticleRow[] {
  // The copy matters: reversing in place would turn round the world's own records on every
  // request.
  const announced = type === 'sys' ? world.announcements.toReversed() : []
  const all: Publication[] = [
    ...announced.map(announcement => ({ ...announcement, image: banner('safety') })),
    ...(earlier[type] ?? []).map(([id, image, daysAgo]) => ({
      id,
      image,
      createtime: now(world) - daysAgo * day,
    })),
  ]
  // An id without a titled document drops out of the list instead of showing an empty row.
  return all.flatMap(({ id, image, createtime }) => {
    const { title, description } = findDocument(id) ?? {}
    if (!title) return []
    // Order counts in this literal: the blank defaults come after the table's image, and the news
    // entry comes last. So 441 starts with an empty image and ends with the wrapped gift, while
    // 198, which has no news entry, keeps its banner.
    return {
      id,
      title,
      description: description ?? '',
      image,
      createtime_text: timeText(createtime).slice(0, 16),
      views: viewsOf(world, id),
      ...{ images: [], flag: '', flag_text: '' },
      ...news[id],
    }
  })
}

/** What adverts lead to: a text, or a site around the app. */
export function advertById(id: number, origin: string) {
  // Advert 462 borrows the text of 461; its own id, title and address must follow the spread to
  // win.
  if (id === 462) return { ...findDocument(461)!, id, title: 'Dovena官网', url: `${origin}/outside/official` }
  return id === 461 ? { ...findDocument(id)!, url: '' } : undefined
}
