import type { UserApi } from '../../src/api/user'
import { granted, refuse } from '../outcome'
import { editProfile } from '../world/people'
import { closeSession } from '../world/sessions'
import { statistics } from '../world/statistics'
import { userinfo } from '../world/userinfo'
import type { Answers } from '../question'

export const userAnswers: Answers<UserApi> = {
  'GET /corvex/token/check': ({ visitor }) => (visitor ? granted(null, 'ok') : refuse('登录已失效')),

  'POST /corvex/user/refresh': ({ world, me, token }) => ({
    userinfo: userinfo(world, me(), token),
    statistics: statistics(world, me().id),
  }),

  'POST /corvex/user/profile': ({ world, me, send, token }) => {
    const person = me()
    editProfile(person, send)
    return userinfo(world, person, token)
  },

  'GET /corvex/user/logout': ({ world, token }) => closeSession(world, token),

  'GET /index/openAppUpdate': () => {},
}
