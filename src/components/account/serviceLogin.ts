import { followFirst } from '@/api/login'
import { msg, to } from '@/corvex'
import { authorise, type Service } from '@/platform/account'
import { whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { call, ok, type Reply } from '@/platform/request'
import { parseJson } from '@/platform/url'
import { user } from '@/store/user'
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

/** Asks for an account of another service, and has the server say whose it is. */
export async function sendAccount(service: Service, purpose: 'entrance' | 'tie' | 'payment') {
  const account = await authorise(service, purpose)
  if (!account) return
  // Nobody has to follow the maker's account at WeChat to pay.
  const type = service === 'weixin' && purpose !== 'tie' ? 1 : undefined
  const send = () => call('POST /corvex/user/third', { ...account, type })
  return purpose === 'entrance' ? whileLoading('登录中', send()) : whileLoading('关联中', whileSignedIn(send))
}

/** Whose login has ended meanwhile would get a second account, and theirs could never have that of the service. */
async function whileSignedIn<T>(act: () => Promise<Reply<T>>) {
  const reply = await call('POST /corvex/user/refresh', {})
  return reply.code === 1 ? act() : reply
}

/**
 * Ties an account of another service to who is signed in. The answer is a login: that of somebody else, where the account is
 * theirs already.
 */
export async function tieAccount(service: Service, purpose: 'tie' | 'payment') {
  const reply = await sendAccount(service, purpose)
  if (!reply || !ok(reply) || !reply.data.userinfo) return
  return { entry: reply.data, isOwn: reply.data.userinfo.id === user.id }
}

/** Logs in with an account of another service. Who is new here may be asked for a profile first. */
export function useServiceLogin({ profile }: { profile: boolean }) {
  const url = useReturn()
  const { enter } = useEntry()
  const onTop = useOnTop()

  return async (service: Service) => {
    const account = await authorise(service, 'login')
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
    if (reply.data.userinfo) return void (await enter(reply.data))
    keepNewcomer({ token: reply.data.token, platform })
    if (onTop()) await to('/pages/user/auth/perfect', { url })
  }
}
