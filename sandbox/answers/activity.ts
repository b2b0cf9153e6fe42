import type { ActiveSource, ActivityApi } from '../../src/api/activity'
import { type Answers, number, paged } from '../question'
import { timeText } from '../world/clock'
import { activeValues, activities } from '../world/people/activity'

export const activityAnswers: Answers<ActivityApi> = {
  'POST /user/activeData': ({ world, me }) => activeValues(world, me().id),

  'GET /user/activeValueLogs': ({ world, send, me }) => {
    const { data, ...pages } = paged(
      activities(world, me().id, number(send.type, 1) as ActiveSource),
      send.page,
      20,
    )
    return {
      ...pages,
      data: data.map(({ points, createtime }) => ({
        create_time: timeText(createtime),
        max_contribution: points,
      })),
    }
  },
}
