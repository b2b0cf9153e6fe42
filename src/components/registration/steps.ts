import { nextTick, type Ref, shallowRef } from 'vue'
import { toast, whileLoading } from '@/platform/feedback'
import { usePage } from '@/platform/page'
import { formChecker, type Rule } from '@/ui/forms/rules'
import { type Facts, stepChecks } from './checks'
import type { Kind } from './paper'
import { stepWith } from './rows'

interface Form {
  kind: Kind
  step: Ref<number>
  facts: () => Facts
  /** Waits for the pictures that are on their way. Have all come? */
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

  /** Do all rules hold? Else the user is told, and led to where it can be mended. */
  async function isFine(rules: Rule<Facts>[]) {
    // The one before would go in place of the one that was lost.
    if (!(await whileLoading('图片上传中', arrived()))) return false
    await nextTick()
    if (formChecker.check(facts(), rules)) return true
    const { error, field = '', anchor } = formChecker
    toast(error)
    fault.value = { field, was: textOf(field) }
    if (anchor) step.value = stepWith(kind, anchor)
    await nextTick()
    show(anchor ? `#${anchor}` : '[data-wrong]')
    return false
  }

  async function go(next: number) {
    if (next && !(await isFine(stepChecks[next - 1]!))) return
    step.value = next
    await nextTick()
    show()
  }

  return { isWrong, isFine, go, show }
}
