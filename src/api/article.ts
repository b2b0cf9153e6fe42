import type { Paged } from '.'

/** A text that the operator of the platform publishes: an agreement, a rule, help, news. */
export interface Article {
  id: number
  title: string
  description: string
  /** HTML. */
  content: string
}

/** A text as lists carry it. */
export interface ArticleRow extends Pick<Article, 'id' | 'title' | 'description'> {
  image: string
  /** Some news have several. */
  images: string[]
  createtime_text: string
  /** How often it was read. */
  views: number
  flag: 'hot' | 'index' | 'recommend' | ''
  flag_text: string
}

/** A text of a category, with its picture: a path on the storage that begins without a slash. */
export interface Lesson extends Article {
  images: string
  /** The same as lists of films show it. */
  image: string
  createtime_text: string
  views: number
  /** What comes with it, such as a film: a path on the storage, or nothing. */
  attachfile: string
}

/** What lessons are sorted by. */
export interface LessonCategory {
  id: number
  name: string
  children: LessonCategory[]
}

export interface ArticleApi {
  'GET /corvex/article/details': { send: { id: number | string }; data: Article }
  /** What the platform announces, common questions, or news. */
  'POST /corvex/article/getList': {
    send: { type: 'sys' | 'help' | 'new'; page: number }
    data: Paged<ArticleRow>
  }
  /** Those of a category. */
  'GET /corvex.article/list': { send: { id: number; page?: number }; data: Paged<Lesson> }
  'GET /corvex.article/details': { send: { id: number | string }; data: Lesson }
  /** The same, and counts as read. */
  'GET /corvex.article/clickArticle': { send: { id: number | string }; data: Lesson }
  /** A category with those below it. */
  'GET /corvex.article/cateList': { send: { id: number }; data: { list: LessonCategory[] } }
  /** What an advert tells: a text, or a page outside. */
  'GET /corvex/article/adDetails': { send: { id: number | string }; data: Article & { url: string } }
}
