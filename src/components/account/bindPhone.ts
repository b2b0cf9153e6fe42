import { proofIsDue } from '@/api/account'
import { useDone } from '@/ui/forms/done'
import { wasDone } from '@/ui/forms/surely'
import { whileLoading } from '@/platform/feedback'
import { call, type Reply } from '@/platform/request'
import { noteChange, refreshUser, userinfo } from '@/store/user'

interface Proven {
  mobile: string
  captcha: string
  /** 1 within WeChat's own browser, where the server asks. */
  from?: 1 | ''
}

/** Gives the user a number. When the answer got lost, it is theirs already, and the code is spent. */
function give(mobile: string, asked: Promise<Reply<unknown>>) {
  const isNew = userinfo()?.mobile !== mobile
  const isGiven = wasDone(
    noteChange(asked, () => ({ mobile })),
    async () => isNew && (await refreshUser())?.mobile === mobile,
  )
  return whileLoading('绑定中', isGiven)
}

export const bindMobile = (values: Proven) =>
  give(values.mobile, call('POST /corvex/user/thirdBindMobile', values))

function changeMobile(values: Proven, prove: () => void) {
  const asked = call('POST /corvex/user/updateMobile', values)
  // Whoever took their time with the new number has to begin again.
  void asked.then(({ code, msg }) => code === 0 && msg === proofIsDue && prove())
  return give(values.mobile, asked)
}

/** Gives the user a number, the first one or another, and goes back. `prove` asks for the old one where that is due. */
export function useNewPhone(prove = () => {}) {
  const done = useDone()
  const settle = async (asked: Promise<boolean>, text: string) => (await asked) && done(text, 1000)

  return {
    bind: (values: Proven) => settle(bindMobile(values), '绑定成功'),
    change: (values: Proven) => settle(changeMobile(values, prove), '修改成功'),
  }
}
