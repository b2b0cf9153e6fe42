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
  createtime_text: string
}

/** A text of a category, with its picture: a path on the storage that begins without a slash. */
export interface Lesson extends Article {
  images: string
  createtime_text: string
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
}
