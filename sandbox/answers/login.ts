import { followFirst, type LoginApi } from '../../src/api/login'
import { isMobile } from '../../src/ui/forms/rules'
import { tie } from '../connections'
import { refuse } from '../outcome'
import type { World } from '../world'
import { registerMember } from '../world/levels/registration'
import { giveUp, useCode } from '../world/people/codes'
import { nameFrom, readName } from '../world/people/names'
import { checkPassword, setPassword } from '../world/people/passwords'
import { accountOf, accountsAt, grant, serviceOf, useUp } from '../world/people/thirds'
import {
  join,
  mayBeKnownBy,
  type Person,
  personByInviteCode,
  personByMobile,
  type Service,
  tied,
} from '../world/people/people'
import { acceptInviter } from '../world/people/relations'
import { closeOthers, openSession } from '../world/people/sessions'
import { userinfo } from '../world/people/userinfo'
import type { Answers } from '../question'

function enter(world: World, person: Person, client_id?: string | null) {
  const token = openSession(world, person.id)
  if (client_id) tie(world, client_id, token)
  return { userinfo: userinfo(world, person, token) }
}

function noteInviter(world: World, { id }: Person, code: string) {
  const inviter = personByInviteCode(world, code)
  if (inviter) acceptInviter(world, id, inviter.id)
}

/** Somebody new, as another service knows them. They may choose a name here, but no picture: it could lie anywhere. */
function joinWith(
  world: World,
  { openid, nickName, avatarUrl: avatar, gender }: ReturnType<typeof accountOf>,
  service: Service,
  chosen: Partial<Person> = {},
) {
  const nickname = nameFrom(nickName)
  return join(world, '', {
    ...(avatar && { avatar }),
    ...(nickname && { nickname }),
    gender: gender ? 1 : 0,
    ...tied({}, service, { openid, nickname: nickName }),
    ...chosen,
  })
}

export const loginAnswers: Answers<LoginApi> = {
  /** Whoever holds the phone may come in; a number that is new here gets an account. */
  'POST /corvex/user/mobilelogin': ({ world, send }) => {
    useCode(world, 'mobilelogin', send.mobile, send.captcha)
    return enter(world, personByMobile(world, send.mobile) ?? join(world, send.mobile), send.client_id)
  },

  'POST /corvex/user/register': ({ world, send }) => {
    if (personByMobile(world, send.mobile)) refuse('手机号已被注册')
    const invited = 'invite_code' in send
    useCode(world, invited ? ['register', 'thirdbindmobile'] : 'register', send.mobile, send.captcha)
    const person = join(world, send.mobile)
    if (!invited) return enter(world, person, send.client_id)
    noteInviter(world, person, send.invite_code)
    return { userinfo: userinfo(world, person, '') }
  },

  'POST /corvex/user/login': ({ world, send }) =>
    enter(world, checkPassword(world, send.account, send.password), send.client_id),

  /** Whoever has come in with the old one is out. */
  'POST /corvex/user/resetpwd': ({ world, send, token }) => {
    const person = personByMobile(world, send.mobile) ?? refuse('该手机号还没有注册')
    const prove = () => useCode(world, 'resetpwd', send.mobile, send.captcha)
    setPassword(world, person, 'password', send.newpassword, prove)
    closeOthers(world, person.id, token)
  },

  'GET /corvex/validate/check_mobile_available': ({ world, send }) => {
    if (!isMobile(send.mobile)) refuse('请输入正确的手机号')
    if (personByMobile(world, send.mobile)) refuse('手机号已被注册')
    mayBeKnownBy(world, { mobile: send.mobile })
  },
  'GET /corvex/validate/check_mobile_exist': ({ world, send }) => {
    if (!personByMobile(world, send.mobile)) refuse('账号不存在')
  },

  'POST /corvex/user/third': ({ world, send, visitor }) => {
    const asked = 'loginData' in send
    const proof = asked ? send.loginData.access_token : 'code' in send ? send.code : send.access_token
    const service = serviceOf(send.platform)
    const account = accountOf(world, proof)
    const { openid, nickName: nickname } = account
    const known = world.people.find(({ thirds }) => thirds[service]?.openid === openid) ?? visitor
    mayBeKnownBy(world, { thirds: { [service]: { openid, nickname } } }, known)
    if (!known && asked) return { binding: 0, token: grant(world, account) }
    if (!known && service === 'weixin' && send.type !== 1 && !account.follows) refuse(followFirst)
    if (known?.thirds[service]?.openid && known.thirds[service].openid !== openid)
      refuse('您已授权其他账号，可以在账户与安全中换绑')
    useUp(world, proof)
    const person = known ?? joinWith(world, account, service)
    if (!known && 'code' in send) noteInviter(world, person, send.invite_code)
    // An account that was only named for payouts doesn't let anybody in.
    if (!person.thirds[service]?.openid)
      Object.assign(person, tied(person.thirds, service, { openid, nickname }))
    const login = enter(world, person, asked ? send.client_id : null)
    return { binding: 1, token: login.userinfo.token, ...login }
  },

  'POST /corvex/user/perfect': ({ world, send }) => {
    const account = accountOf(world, send.token)
    const nickname = readName(send.nickName)
    if ([...nickname].length > 20) refuse('用户名最多20个字')
    useUp(world, send.token)
    const service = serviceOf(account.openid.split('-')[0]!)
    return enter(world, joinWith(world, account, service, { nickname, gender: send.gender ? 1 : 0 }))
  },

  'POST /corvex/user/thirdBindMobile': ({ world, me, token, send }) => {
    const owner = personByMobile(world, send.mobile)
    if (owner && owner !== me()) refuse('该手机号已绑定其他账号')
    if (!owner) giveUp(world, me().mobile)
    useCode(world, ['thirdbindmobile', 'binding'], send.mobile, send.captcha)
    mayBeKnownBy(world, { mobile: send.mobile }, me())
    me().mobile = send.mobile
    return { userinfo: userinfo(world, me(), token) }
  },

  'POST /corvex/user/updateUserMobile': ({ world, send, visitor }) =>
    enter(world, registerMember(world, send, visitor)),

  'GET /standIn/accounts': ({ world, send }) => accountsAt(world, send.service),
}
