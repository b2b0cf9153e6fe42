import { to } from '@/corvex'
import { authorise, type Service } from '@/platform/account'
import { whileLoading } from '@/platform/feedback'
import { call, ok } from '@/platform/request'
import { client, useEntry, useReturn } from './enter'

/** Logs in with an account of another service. Who is new here may be asked for a profile first. */
export function useThird({ profile }: { profile: boolean }) {
  const url = useReturn()
  const { enter } = useEntry()

  return async (service: Service) => {
    const account = await authorise(service)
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
    if (reply.data.binding) await enter(reply.data)
    else await to('/pages/user/auth/perfect', { token: reply.data.token, platform, url })
  }
}
