import { ask, decline } from '@/platform/feedback'
import { onLeave, onUnload, useOnTop } from '@/platform/page'
import { back } from '@/platform/pages'

/** Whoever turns back by mistake from what they have begun keeps it. */
export function askBeforeLeaving(isBegun: () => boolean) {
  const onTop = useOnTop()
  let isAsked = false
  async function leaves() {
    isAsked = true
    const isSure = await ask('离开后，已编辑的内容不会保留，确定离开？')
    isAsked = false
    return isSure && onTop()
  }
  onLeave(async () => (!isBegun() || (await leaves())) && back())
  // What was on its way has arrived, and the page has gone by itself.
  onUnload(() => isAsked && decline())
}
