/*
 * Puts lessons together from two sources: the table here holds number, picture, age and film, and
 * the Markdown document of the same number gives the text. Readings are appended to the world's
 * lessonsRead, from which viewsOf counts them.
 */
import type { World } from '..'
import type { Lesson, LessonCategory } from '../../../src/api/article'
import { day, now, timeText } from '../clock'
import { findDocument } from './documents'

/**
 * The age is relative to the world's present, so a lesson stays as old as it says.
 */
type Row = [id: number, image: string, daysAgo: number, film?: string]

/** What people ask most. */
const questions = 104

/** What people learn from, by the number of its category. */
const lessons: Record<number, Row[]> = {
  [questions]: [211, 212, 213, 214, 215, 216, 217].map((id, index) => [id, 'light-bulb', 40 + index]),
  /** The school for beginners. */
  105: [
    [451, 'red-envelope', 3, 'merchant'],
    [452, 'camera', 8, 'home'],
    [453, 'movie-camera', 15, 'snacks'],
    [454, 'strawberry', 22, 'fruit'],
    [455, 'handshake', 36],
  ],
  107: [
    [431, 'waving-hand', 5],
    [434, 'incoming-envelope', 30],
  ],
  108: [
    [432, 'ticket', 11],
    [433, 'mobile-phone', 19],
  ],
  /** For merchants: in stores, and in the alliance's mall. */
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

const category = (id: number, name: string, children: LessonCategory[] = []) => ({ id, name, children })

/**
 * The children's ids are keys of the table above; 106 itself has no rows and gives an empty list.
 */
export const tutorials = category(106, '新手教程', [
  category(107, '新人入门'),
  category(108, '红包用法'),
  category(192, '线下开店'),
  category(193, '线上开店'),
])

/** How often a text was read before this world began, and since. */
export const viewsOf = (world: World, id: number) =>
  120 + ((id * 37) % 900) + world.lessonsRead.filter(read => read === id).length

/**
 * Each row needs a document with its number, or the lesson would lack title and content.
 */
const lesson = (world: World, [id, image, daysAgo, film]: Row): Lesson => ({
  ...findDocument(id)!,
  images: `demo/goods/${image}/0.svg`,
  image: `/demo/goods/${image}/0.svg`,
  createtime_text: timeText(now(world) - daysAgo * day).slice(0, 16),
  views: viewsOf(world, id),
  attachfile: film ? `/demo/video/${film}.mp4` : '',
})

export const lessonsOf = (world: World, category: number) =>
  (lessons[category] ?? [])
    .map(row => lesson(world, row))
    // Answers stand below their question already.
    .map(row => (category === questions ? { ...row, content: row.content.replace(/<h1.*?<\/h1>/, '') } : row))

/**
 * Unlike in the list of questions, the heading stays in the content here.
 */
export function findLesson(world: World, id: number) {
  const row = Object.values(lessons)
    .flat()
    .find(([number]) => number === id)
  return row && lesson(world, row)
}

export function readLesson(world: World, id: number) {
  // Unknown numbers aren't recorded.
  if (findLesson(world, id)) world.lessonsRead.push(id)
  // Looked up again so that the views include this reading: lesson 211 starts at 120 + 607 = 727
  // and returns 728 the first time.
  return findLesson(world, id)
}
