import type { World } from '..'
import type { ArticleRow } from '../../../src/api/article'
import { day, now, timeText } from '../clock'
import { findDocument } from './documents'

interface Publication {
  id: number
  image: string
  createtime: number
}

const banner = (name: string) => `/demo/cover/${name}.svg`

/** Documents that were announced before this world began, and those that answer common questions. */
const earlier: Record<'sys' | 'help' | 'new', [id: number, image: string, daysAgo: number][]> = {
  sys: [
    [198, banner('street'), 31],
    [5, banner('rules'), 74],
    [30, banner('member'), 120],
  ],
  help: [211, 212, 213, 214, 215, 216].map((id, index) => [id, banner('safety'), 40 + index]),
  new: [],
}

/** What the platform has published of a kind, the latest first. */
export function publications(world: World, type: keyof typeof earlier): ArticleRow[] {
  const news = type === 'sys' ? world.announcements.toReversed() : []
  const all: Publication[] = [
    ...news.map(announcement => ({ ...announcement, image: banner('safety') })),
    ...(earlier[type] ?? []).map(([id, image, daysAgo]) => ({
      id,
      image,
      createtime: now(world) - daysAgo * day,
    })),
  ]
  return all.flatMap(({ id, image, createtime }) => {
    const { title, description } = findDocument(id) ?? {}
    if (!title) return []
    return {
      id,
      title,
      description: description ?? '',
      image,
      createtime_text: timeText(createtime).slice(0, 16),
    }
  })
}
