import type { ArticleApi } from '../../src/api/article'
import { refuse } from '../outcome'
import { type Answers, number, paged } from '../question'
import { findDocument } from '../world/site/documents'
import { findLesson, lessonsOf, publications } from '../world/site/publications'

export const articleAnswers: Answers<ArticleApi> = {
  'GET /corvex/article/details': ({ send }) => findDocument(number(send.id)) ?? refuse('内容不存在或已下架'),
  'POST /corvex/article/getList': ({ world, send }) => paged(publications(world, send.type), send.page),
  'GET /corvex.article/list': ({ world, send }) => paged(lessonsOf(world, number(send.id)), send.page),
  'GET /corvex.article/details': ({ world, send }) =>
    findLesson(world, number(send.id)) ?? refuse('教程不存在或已下架'),
}
