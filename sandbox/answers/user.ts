import type { UserApi } from '../../src/api/user'
import { tie } from '../connections'
import { granted, refuse } from '../outcome'
import { useCode } from '../world/codes'
import { join, personByMobile } from '../world/people'
import { closeSession, openSession } from '../world/sessions'
import { statistics } from '../world/statistics'
import { userinfo } from '../world/userinfo'
import type { Answers } from '../question'

export const userAnswers: Answers<UserApi> = {
  'GET /corvex/token/check': ({ visitor }) => (visitor ? granted(null, 'ok') : refuse('登录已失效')),

  'POST /corvex/user/refresh': ({ world, me, token }) => ({
    userinfo: userinfo(world, me(), token),
    statistics: statistics(world, me().id),
  }),

  'GET /corvex/user/logout': ({ world, token }) => closeSession(world, token),

  'GET /index/openAppUpdate': () => {},

  /** Whoever holds the phone may come in; a number that is new here gets an account. */
  'POST /corvex/user/mobilelogin': ({ world, send }) => {
    useCode(world, 'mobilelogin', send.mobile, send.captcha)
    const person = personByMobile(world, send.mobile) ?? join(world, send.mobile)
    const token = openSession(world, person.id)
    if (send.client_id) tie(world, send.client_id, token)
    return { userinfo: userinfo(world, person, token) }
  },
}
