/** A text that the operator of the platform publishes: an agreement, a rule, help, news. */
export interface Article {
  id: number
  title: string
  description: string
  /** HTML. */
  content: string
}

export interface ArticleApi {
  'GET /corvex/article/details': { send: { id: number | string }; data: Article }
}
