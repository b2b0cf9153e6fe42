import type { SmsEndpoints, SmsRequest } from '@/api/sms'
import { toast } from '@/platform/feedback'
import { call, ok } from '@/platform/request'
import { useCountdown } from './countdown'
import { useOnce } from './once'

export interface SmsOptions {
  endpoint?: keyof SmsEndpoints
  /** What is wrong with the number, if the page judges that itself. Otherwise the server does. */
  objection?: (mobile: string) => string | false
  /** A human check. Once it is passed, the server sends the code by itself. */
  check?: (request: SmsRequest) => Promise<boolean>
}

const pause = 90

/** Asks for a text message with a code. `seconds` counts down to when the next one may be asked for. */
export function useSmsCode(request: () => SmsRequest, options: SmsOptions = {}) {
  const { endpoint = 'POST /corvex/sms/send', objection, check } = options
  const { seconds, start } = useCountdown()

  const [send, sending] = useOnce(async () => {
    const message = request()
    const wrong = objection?.(message.mobile)
    if (wrong) return toast(wrong)
    const reply = await call(endpoint, message)
    const sent = reply.code === 4 && check ? await check(message) : ok(reply, 5000)
    if (!sent) return
    toast('验证码发送成功')
    if (!seconds.value) start(pause)
  })

  return { send, sending, seconds }
}
