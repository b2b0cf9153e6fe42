import type { LiveApi } from '../../src/api/live'
import { paged, type Answers } from '../question'

export const liveAnswers: Answers<LiveApi> = {
  'GET /corvex.live/index': ({ world, send }) => paged(world.lives, send.page).data,
}
