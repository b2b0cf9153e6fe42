import type { World } from '..'
import type { ArticleRow, Lesson } from '../../../src/api/article'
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

/** What merchants learn from, by the number of its category: in stores, and in the alliance's mall. */
const lessons: Record<number, [id: number, image: string, daysAgo: number][]> = {
  192: [
    [411, 'convenience-store', 12],
    [412, 'camera', 16],
    [413, 'memo', 25],
    [414, 'red-envelope', 40],
  ],
  193: [
    [421, 'shopping-bags', 9],
    [422, 'laptop', 15],
    [423, 'label', 33],
  ],
}

const lesson = (world: World, [id, image, daysAgo]: (typeof lessons)[number][number]): Lesson => ({
  ...findDocument(id)!,
  images: `demo/goods/${image}/0.svg`,
  createtime_text: timeText(now(world) - daysAgo * day).slice(0, 16),
})

export const lessonsOf = (world: World, category: number) =>
  (lessons[category] ?? []).map(about => lesson(world, about))

export const findLesson = (world: World, id: number) =>
  Object.values(lessons)
    .flat()
    .filter(([number]) => number === id)
    .map(about => lesson(world, about))[0]
