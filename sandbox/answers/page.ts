/*
 * Looks up the layout for a page id, and refuses when layoutOf finds none.
 */
import type { PageApi } from '../../src/api/page'
import { refuse } from '../outcome'
import { type Answers, number } from '../question'
import { layoutOf } from '../world/site/layouts'

export const pageAnswers: Answers<PageApi> = {
  'GET /corvex/page/index': ({ world, send }) =>
    layoutOf(world, number(send.id)) ?? refuse('页面不存在或已下线'),
}
