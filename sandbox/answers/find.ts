import type { FindApi } from '../../src/api/find'
import type { Answers } from '../question'

export const findAnswers: Answers<FindApi> = {
  'GET /corvex/find/find/getInit': ({ origin }) => ({
    list: [
      { name: '发现', type: 'find', link: `${origin}/outside/game?token=` },
      { name: '直播', type: 'live' },
      { name: '视频', type: 'video' },
    ],
    live: true,
    video: true,
    shop: true,
  }),
}
