import { back, msg } from '@/corvex'
import { useOnTop } from '@/platform/page'
import { call, ok, type Reply } from '@/platform/request'
import { wait } from '@/platform/wait'
import { noteChange } from '@/store/user'

interface Proven {
  mobile: string
  captcha: string
}

/** Gives the user a number, the first one or another, and goes back. */
export function useNewPhone() {
  const onTop = useOnTop()

  async function settle(asked: Promise<Reply<unknown>>, mobile: string, done: string) {
    if (!ok(await noteChange(asked, () => ({ mobile })))) return
    msg(done)
    await wait(1000)
    if (onTop()) back()
  }

  return {
    bind: (values: Proven) =>
      settle(call('POST /corvex/user/thirdBindMobile', values), values.mobile, '绑定成功'),
    change: (values: Proven) =>
      settle(call('POST /corvex/user/updateMobile', values), values.mobile, '修改成功'),
  }
}
