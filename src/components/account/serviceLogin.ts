import { followFirst } from '@/api/login'
import { msg, to } from '@/corvex'
import { authorise, type Service } from '@/platform/account'
import { whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { call, ok } from '@/platform/request'
import { parseJson } from '@/platform/url'
import { endLogin, user } from '@/store/user'
import { client, useEntry, useReturn } from './enter'

interface Newcomer {
  token: string
  platform: string
}

const key = 'corvex:newcomer'

/**
 * Who came with an account that still lacks a profile. That is never taken from an address: a link could sign its reader
 * in to the account of somebody else.
 */
export const newcomer = () => parseJson<Newcomer>(sessionStorage.getItem(key) ?? '')
const keepNewcomer = (newcomer: Newcomer) => sessionStorage.setItem(key, JSON.stringify(newcomer))
export const forgetNewcomer = () => sessionStorage.removeItem(key)

/** Shows the maker's account at WeChat to those who have to follow it before they can come in. */
export async function leadToAccount(refusal: string | void) {
  if (refusal !== followFirst) return
  msg(refusal, 4000)
  await to('/pages/gift/gzh1')
}

/**
 * Logs in with an account of another service. Who is new here may be asked for a profile first. `own` is for who is
 * signed in and stays so: an account that leads to somebody else is turned down.
 */
export function useServiceLogin({ profile, own = false }: { profile: boolean; own?: boolean }) {
  const url = useReturn()
  const { enter } = useEntry()
  const onTop = useOnTop()

  return async (service: Service) => {
    const account = await authorise(service, own ? 'tie' : 'login')
    if (!account) return
    const { platform, ...proof } = account
    const reply = await whileLoading(
      '登录中',
      call(
        'POST /corvex/user/third',
        profile && 'openid' in proof ? { platform, loginData: proof, ...client() } : { platform, ...proof },
      ),
    )
    if (!ok(reply)) return reply.msg
    if (!reply.data.userinfo) {
      keepNewcomer({ token: reply.data.token, platform })
      if (onTop()) await to('/pages/user/auth/perfect', { url })
    } else if (own && reply.data.userinfo.id !== user.id) {
      endLogin(reply.data.userinfo.token)
      msg('该微信已绑定其他账号')
    } else await enter(reply.data)
  }
}
