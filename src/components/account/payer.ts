import { msg, switchTab } from '@/corvex'
import { isReachable, obstacle, returnedCode, serviceName } from '@/platform/account'
import { environment, framed } from '@/platform/environment'
import { ask, notify } from '@/platform/feedback'
import { renewPages, stack } from '@/platform/pages'
import { endLogin, login } from '@/store/user'
import { tieAccount } from './serviceLogin'

// WeChat and Alipay take a payment only from an account that the server knows. Who came in by text message has named none.

const service = environment === 'alipay' ? 'alipay' : 'weixin'
const name = serviceName(service)

/** Asks for the account that is to pay. People then pay once more themselves. False where nobody can be asked. */
export async function namePayer() {
  if (obstacle) return notify(obstacle).then(() => true)
  if (environment === 'phone' || framed || !isReachable(service)) return false
  const content = `在${name}中付款需要关联您的${name}账号，关联后也可以用它登录。`
  if (await ask({ title: '提示', content, confirmText: '同意并关联' })) await tie()
  return true
}

/** Goes on where the browser has left to ask. */
export const meetPayer = () => void (returnedCode('payment') && tie())

async function tie() {
  const answer = await tieAccount(service, 'payment')
  if (!answer) return
  const { entry, isOwn } = answer
  if (!isOwn && !(await ask(other))) return endLogin(entry.userinfo.token)
  login(entry)
  if (isOwn) return msg(`已关联${name}账号，请继续付款`)
  renewPages()
  // An order's pages are of no use to anybody else.
  if (stack.some(({ window, url }) => window.login && url.includes('?'))) await switchTab('/pages/user')
}

const other = {
  title: `该${name}已绑定其他账号`,
  content: '您可以换用那个账号。已经提交的订单仍属于现在的账号，不会一起转过去。',
  confirmText: '换用那个账号',
  cancelText: '不换',
}
