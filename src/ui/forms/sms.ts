import { onUnmounted, watch } from 'vue'
import { codeIsSpent, type SmsEndpoints, type SmsEvent, type SmsRequest } from '@/api/sms'
import { now } from '@/platform/clock'
import { feedback, toast } from '@/platform/feedback'
import { call, ok } from '@/platform/request'
import { storage } from '@/platform/storage'
import { user } from '@/store/user'
import { useCountdown } from './countdown'
import { useOnce } from './once'

export interface SmsOptions {
  /** Who sends it, if not whoever does so for its event. */
  endpoint?: keyof SmsEndpoints
  /** What is wrong with the number, if the page judges that itself, or true once it has said so. Else the server does. */
  objection?: (mobile: string) => string | boolean
  /** A human check. Once it is passed, the server sends the code by itself. */
  check: (request: SmsRequest) => Promise<boolean>
}

/** Seconds until the same number may get the next one, and how long a code counts. */
const [pause, validity] = [90, 300]

const nameOf = ({ event, mobile }: SmsRequest) => `${event} ${mobile}`

/** When each number got its last code. Whoever leaves to read the message comes back to another page, or a new start. */
const sent = () => storage.get('corvex:codes') ?? {}
const note = (message: SmsRequest, time = now()) =>
  storage.set('corvex:codes', { ...sent(), [nameOf(message)]: time })
/** What lies ahead was noted by a clock that has been put right since, and tells nothing. */
function secondsSince(time = 0) {
  const passed = (now() - time) / 1000
  return passed < -5 ? Infinity : passed
}

// The next person begins afresh.
watch(
  () => user.id,
  () => storage.remove('corvex:codes'),
)

/** The number that waits for its code to be typed. */
export const numberWithCode = (event: SmsEvent) =>
  Object.entries(sent())
    .findLast(([name, time]) => name.startsWith(`${event} `) && secondsSince(time) < validity)?.[0]
    .slice(event.length + 1)

/** What concerns the pay password is only sent to whoever is signed in. */
const senderFor = (event: SmsEvent) =>
  event === 'setpaypwd' ? 'POST /corvex/user/sendV2' : 'POST /corvex/sms/send'

/** Asks for a text message with a code. `seconds` counts down to when the number may get the next one. */
export function useSmsCode(request: () => SmsRequest, options: SmsOptions) {
  const { endpoint, objection, check } = options
  const { seconds, start } = useCountdown()
  const name = () => nameOf(request())
  const goOn = () => start(Math.max(0, pause - secondsSince(sent()[name()])))
  watch(name, goOn, { immediate: true })

  // Whoever is told to get a new code can, whichever page has sent the old one.
  watch(
    () => feedback.toast,
    toast => {
      if (toast?.text !== codeIsSpent) return
      note(request(), 0)
      goOn()
    },
  )

  let isHere = true
  onUnmounted(() => (isHere = false))

  const [send, sending] = useOnce(async () => {
    const message = request()
    const wrong = objection?.(message.mobile)
    if (wrong) return wrong === true || toast(wrong)
    const reply = await call(endpoint ?? senderFor(message.event), message)
    /** Whoever has corrected the number meanwhile still needs a code. */
    const isCorrected = name() !== nameOf(message)
    // Whoever has left needn't show that they are human.
    if (reply.code === 4 && (!isHere || isCorrected)) return
    const sent = reply.code === 4 ? await check(message) : ok(reply, 5000)
    if (!sent) return
    if (!isCorrected) toast('验证码发送成功')
    if (seconds.value) return
    note(message)
    goOn()
  })

  return { send, sending, seconds }
}
