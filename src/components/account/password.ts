import { ask, whileLoading } from '@/platform/feedback'
import { isLost, ok, type Reply } from '@/platform/request'
import { wait } from '@/platform/wait'

/**
 * Sets a password with the code of a text message. The code counts once, and no record tells which password holds. So
 * what got no answer is sent again as it was, and whoever is refused after that hears that it may have been done.
 */
export function passwordSetter<Values>(send: (values: Values) => Promise<Reply<unknown>>) {
  let isUnsure = false

  async function set(values: Values) {
    let reply = await send(values)
    if (isLost(reply)) {
      isUnsure = true
      await wait(1000)
      reply = await send(values)
    }
    if (isUnsure && reply.code === 0) {
      const content = '刚才网络不稳定，当时提交的新密码可能已经生效。请先试试那个密码，不行再重新获取验证码'
      void ask({ title: '提示', content, confirmText: '我知道了', notice: true })
    } else if (ok(reply)) return true
    isUnsure &&= isLost(reply)
    return false
  }
  return (values: Values) => whileLoading('提交中', set(values))
}
