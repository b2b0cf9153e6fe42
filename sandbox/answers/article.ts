import type { ArticleApi } from '../../src/api/article'
import { refuse } from '../outcome'
import { type Answers, number, paged } from '../question'
import { findDocument } from '../world/site/documents'
import { findLesson, lessonsOf, readLesson, tutorials } from '../world/site/lessons'
import { advertById, publications } from '../world/site/publications'

export const articleAnswers: Answers<ArticleApi> = {
  'GET /corvex/article/details': ({ send }) => findDocument(number(send.id)) ?? refuse('内容不存在或已下架'),
  'POST /corvex/article/getList': ({ world, send }) => paged(publications(world, send.type), send.page),
  'GET /corvex.article/list': ({ world, send }) => paged(lessonsOf(world, number(send.id)), send.page),
  'GET /corvex.article/details': ({ world, send }) =>
    findLesson(world, number(send.id)) ?? refuse('教程不存在或已下架'),
  'GET /corvex.article/clickArticle': ({ world, send }) =>
    readLesson(world, number(send.id)) ?? refuse('课程不存在或已下架'),
  'GET /corvex.article/cateList': ({ send }) => ({
    list: number(send.id) === tutorials.id ? [tutorials] : [],
  }),
  'GET /corvex/article/adDetails': ({ send, origin }) =>
    advertById(number(send.id), origin) ?? refuse('活动不存在或已结束'),
}
