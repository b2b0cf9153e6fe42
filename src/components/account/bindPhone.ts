import { back, msg } from '@/corvex'
import { useOnTop } from '@/platform/page'
import { call, ok } from '@/platform/request'
import { wait } from '@/platform/wait'
import { noteChange, refreshUser } from '@/store/user'

interface Proven {
  mobile: string
  captcha: string
}

/** Gives the user their number. When the answer got lost, it is theirs already, and the code is spent. */
export async function bindMobile(values: Proven) {
  const { mobile } = values
  const reply = await noteChange(call('POST /corvex/user/thirdBindMobile', values), () => ({ mobile }))
  return (reply.code !== 1 && (await refreshUser())?.mobile === mobile) || ok(reply)
}

async function changeMobile(values: Proven) {
  const { mobile } = values
  return ok(await noteChange(call('POST /corvex/user/updateMobile', values), () => ({ mobile })))
}

/** Gives the user a number, the first one or another, and goes back. */
export function useNewPhone() {
  const onTop = useOnTop()

  async function settle(asked: Promise<boolean>, done: string) {
    if (!(await asked)) return
    msg(done)
    await wait(1000)
    if (onTop()) back()
  }

  return {
    bind: (values: Proven) => settle(bindMobile(values), '绑定成功'),
    change: (values: Proven) => settle(changeMobile(values), '修改成功'),
  }
}
