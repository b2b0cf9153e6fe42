import type { ArticleApi } from '../../src/api/article'
import { refuse } from '../outcome'
import { type Answers, number } from '../question'
import { findDocument } from '../world/site/documents'

export const articleAnswers: Answers<ArticleApi> = {
  'GET /corvex/article/details': ({ send }) => findDocument(number(send.id)) ?? refuse('内容不存在或已下架'),
}
