import { nextTick, type Ref, shallowRef } from 'vue'
import { toast, whileLoading } from '@/platform/feedback'
import { holdTaps } from '@/platform/motion'
import { usePage } from '@/platform/page'
import { formChecker, type Rule } from '@/ui/forms/rules'
import { type Facts, stepChecks } from './checks'
import type { Kind } from './paper'
import { stepWith, steps } from './rows'

interface Form {
  kind: Kind
  step: Ref<number>
  facts: () => Facts
  /** Waits for the pictures that are on their way, and until they have been read. Have all come? */
  arrived: () => Promise<boolean>
}

/** Leads through the steps of the form. Nobody goes on while something of the one before is missing or wrong. */
export function useSteps({ kind, step, facts, arrived }: Form) {
  const page = usePage()
  /** The field that holds the form up is marked until it changes. */
  const fault = shallowRef({ field: '', was: '' })
  const textOf = (field: string) => JSON.stringify(facts()[field as keyof Facts])
  const isWrong = (...fields: (string | undefined)[]) =>
    fields.includes(fault.value.field) && textOf(fault.value.field) === fault.value.was

  const show = (place?: string) =>
    place
      ? page.scroller?.querySelector(place)?.scrollIntoView({ behavior: 'smooth' })
      : page.scroller?.scrollTo({ top: 0, behavior: 'smooth' })

  /** What stands in the fields that people see. */
  const inSight = () => {
    const rows = steps[kind][step.value]!.flatMap(section => section.rows)
    return JSON.stringify(rows.flatMap(({ inputs = [] }) => inputs.map(({ name }) => facts()[name])))
  }

  /**
   * Do all rules hold, and does the form still say what it said when it was tapped? Else the user is told, and led to where
   * it can be mended. What was read on a photo meanwhile is looked at before anybody goes on; whoever turns back needn't wait.
   */
  async function isFine(rules: Rule<Facts>[], isBack = false) {
    const seen = inSight()
    // The one before would go in place of the one that was lost.
    if (!isBack && !(await whileLoading('图片上传中', arrived()))) return false
    await nextTick()
    if (formChecker.check(facts(), rules)) {
      if (inSight() === seen) return true
      // They keep their place: what they have photographed last is near.
      toast('已按照片填好资料，请核对')
      return false
    }
    const { error, field = '', anchor } = formChecker
    toast(error)
    fault.value = { field, was: textOf(field) }
    if (anchor) step.value = stepWith(kind, anchor)
    await nextTick()
    show(anchor ? `#${anchor}` : '[data-wrong]')
    return false
  }

  async function go(next: number) {
    if (next && !(await isFine(stepChecks[next - 1]!, next < step.value))) return
    step.value = next
    // The button of the next step stands where the finger still is.
    holdTaps()
    await nextTick()
    show()
  }

  return { isWrong, isFine, go }
}
