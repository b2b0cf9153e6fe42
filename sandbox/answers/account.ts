import type { AccountApi } from '../../src/api/account'
import { isMobile } from '../../src/ui/forms/rules'
import { granted, refuse } from '../outcome'
import type { Answers, Question } from '../question'
import type { World } from '../world'
import { payWaiting } from '../world/money/payouts'
import { giveUp, useCode } from '../world/people/codes'
import { leave } from '../world/people/leaving'
import { mayBeKnownBy, type Person, personByMobile, tied } from '../world/people/people'
import { accountOf, useUp } from '../world/people/thirds'

/** Gives a person the WeChat account that they have just signed in to. */
function bindWeixin({ world, me, send }: Question<'POST /corvex/user/bindThird'>) {
  const proof = 'code' in send ? send.code : send.access_token
  const { openid, nickName: nickname } = accountOf(world, proof)
  mayBeKnownBy(world, { thirds: { weixin: { openid, nickname } } }, me())
  useUp(world, proof)
  Object.assign(me(), tied(me().thirds, 'weixin', { openid, nickname }))
}

/** The first account gets what has waited for it. */
function payFirst(world: World, person: Person, account: 'wechat' | 'alipay', bind: () => void) {
  const isFirst = !person.thirds.weixin && !person.thirds.alipay
  bind()
  return { payStatus: isFirst && payWaiting(world, person.id, account) ? 1 : 0 } as const
}

export const accountAnswers: Answers<AccountApi> = {
  'POST /corvex/user/updateMobile': ({ world, me, send }) => {
    const owner = personByMobile(world, send.mobile)
    giveUp(world, me().mobile)
    if (owner) refuse(owner === me() ? '新手机号不能与原手机号相同' : '该手机号已绑定其他账号')
    useCode(world, 'changemobile', send.mobile, send.captcha)
    mayBeKnownBy(world, { mobile: send.mobile }, me())
    me().mobile = send.mobile
  },

  'POST /corvex/user/changeThird': question => {
    bindWeixin(question)
    return granted(null, '换绑成功')
  },

  'POST /corvex/user/setPayStatus': ({ me, send }) => {
    me().pay_switch = send.pay_switch ? 1 : 0
    return granted(null, send.pay_switch ? '已开启打款通知' : '已关闭打款通知')
  },

  'GET /corvex/user/delUser': ({ world, me }) => leave(world, me()),

  'POST /corvex/user/bindThird': question =>
    payFirst(question.world, question.me(), 'wechat', () => bindWeixin(question)),

  'POST /corvex/pay/addPayAccount': ({ world, me, send }) => {
    if (send.bankCode !== 'ALIPAY' || !send.cardCode || !send.username || !isMobile(send.mobile))
      refuse('收款账号信息不完整')
    const named = { nickname: send.username, account: send.cardCode }
    return payFirst(world, me(), 'alipay', () => Object.assign(me(), tied(me().thirds, 'alipay', named)))
  },

  'GET /index/appConfig': ({ me }) => {
    const { turn_on_recommend, ad_impressions } = me()
    return { appConfig: { turn_on_recommend, ad_impressions } }
  },

  'GET /corvex/common/about': () => ({
    name: 'DovenaKTZ',
    logo: '/assets/addons/corvex/img/common/logo.png',
    copyright: 'Copyright © 2026 Dovena 版权所有',
    beian: '京ICP备00000000号-1A',
  }),
}
