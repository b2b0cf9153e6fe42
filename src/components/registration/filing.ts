import type { Mandate, Paper } from '@/api/registration'
import { notify, toast, whileLoading } from '@/platform/feedback'
import { useOnTop, usePage } from '@/platform/page'
import { md5 } from '@/platform/md5'
import { replacePage } from '@/platform/pages'
import { call, isLost, ok } from '@/platform/request'
import { wait } from '@/platform/wait'
import { useOnce } from '@/ui/forms/once'
import { finalChecks } from './checks'
import { type Kind, sentPaper } from './paper'
import type { useRefused } from './refused'
import type { useSteps } from './steps'
import { askVerify } from './verify'

const endpoints = {
  company: ['POST /merch/register', 'POST /merch/edit'],
  personal: ['POST /merch_indv/register', 'POST /merch_indv/updPerson'],
} as const

interface Form {
  kind: Kind
  state: { paper: Paper; /** Names what was sent, while nobody knows whether it arrived. */ unsure: string }
  whose: () => Mandate | undefined
  refused: ReturnType<typeof useRefused>
  steps: ReturnType<typeof useSteps>
  /** Nothing of it has to be kept any more. */
  forget: () => void
}

/** Sends what was filled in. */
export function useFiling({ kind, state, whose, refused, steps, forget }: Form) {
  const { is_agent } = usePage<'is_agent'>().query

  /** Sends it once: an answer that got lost may have been a yes. */
  async function file() {
    const paper = sentPaper(state.paper, kind)
    const name = md5(JSON.stringify(paper))
    const isThere = async () => (await askVerify(whose()))?.audit_status === 'A'
    /** What was changed after it had been sent doesn't count any more. */
    const isSame = (sent: string) =>
      sent === name || void notify('之前提交的资料已在审核中，这次的修改没有提交')
    const before = state.unsure
    if (before && (await isThere())) return isSame(before)
    const reg_id = refused.corrected()
    const endpoint = endpoints[kind][reg_id ? 1 : 0]
    const reply = await call(endpoint, { ...paper, is_agent, reg_id })
    state.unsure = isLost(reply) ? name : ''
    if (state.unsure) await wait(1000)
    const sent = state.unsure || before
    return reply.code !== 1 && sent && (await isThere()) ? isSame(sent) : ok(reply)
  }

  const onTop = useOnTop()
  const inSight = () => JSON.stringify([state.paper, refused.notice()])
  return useOnce(async () => {
    if (!(await steps.isFine(finalChecks))) return
    // It may have been refused since, or corrected on another phone.
    const seen = inSight()
    if (!(await whileLoading('', refused.renew(true)))) return
    if (refused.corrected() && inSight() !== seen) {
      await steps.go(0)
      return toast('资料有更新，请核对后再提交')
    }
    if (!(await whileLoading('入驻中', file()))) return
    forget()
    toast('提交成功')
    if (onTop()) await replacePage('/pages/user/fuwu/ruzhuJieGuo')
  })
}
