/*
 * Answers for the account itself: checking and closing a session, refreshing and editing the
 * profile, setting the payment password and naming an inviter. Both spellings of the profile path
 * share one function.
 */
import type { UserApi } from '../../src/api/user'
import { granted, refuse } from '../outcome'
import { editProfile, personByInviteCode } from '../world/people/people'
import { useCode } from '../world/people/codes'
import { setPassword } from '../world/people/passwords'
import { acceptInviter } from '../world/people/relations'
import { closeSession } from '../world/people/sessions'
import { statistics } from '../world/statistics'
import { userinfo } from '../world/people/userinfo'
import type { Answers, Question } from '../question'

function profile({ world, me, send, token }: Question<'POST /corvex/user/profile'>) {
  // The edit comes first, so that the userinfo sent back is built after the change.
  editProfile(me(), send)
  return userinfo(world, me(), token)
}

export const userAnswers: Answers<UserApi> = {
  'GET /corvex/token/check': ({ visitor }) => (visitor ? granted(null, 'ok') : refuse('登录已失效')),

  'POST /corvex/user/refresh': ({ world, me, token }) => ({
    userinfo: userinfo(world, me(), token),
    statistics: statistics(world, me().id),
  }),

  'POST /corvex/user/profile': profile,
  'POST /corvex.user/profile': profile,

  'POST /corvex/user/setPayPwd': ({ world, me, send }) => {
    // Only a function is made here. setPassword gets it and decides when the code from the text
    // message is used.
    const prove = () => useCode(world, 'setpaypwd', me().mobile, send.captcha)
    setPassword(world, me(), 'payPassword', send.pwd, prove)
  },

  'GET /corvex/user/logout': ({ world, token }) => closeSession(world, token),

  'POST /index/checkInviteCode': ({ world, send, visitor }) => {
    const inviter = personByInviteCode(world, send.invite_code) ?? refuse('没有找到这位好友，请核对ID号')
    // Somebody not signed in only learns whether the code exists; a signed-in visitor is tied to
    // the inviter too.
    if (visitor) acceptInviter(world, visitor.id, inviter.id)
  },

  'GET /index/openAppUpdate': () => {},
}
