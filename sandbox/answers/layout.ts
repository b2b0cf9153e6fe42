import type { LayoutApi } from '../../src/api/layout'
import { refuse } from '../outcome'
import { type Answers, number } from '../question'
import { layoutOf } from '../world/site/layouts'

export const layoutAnswers: Answers<LayoutApi> = {
  'GET /corvex/page/index': ({ world, send }) =>
    layoutOf(world, number(send.id)) ?? refuse('页面不存在或已下线'),
}
