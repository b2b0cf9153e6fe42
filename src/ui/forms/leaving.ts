import { ask, decline } from '@/platform/feedback'
import { onLeave, onUnload, useOnTop } from '@/platform/page'
import { back } from '@/platform/pages'

/** Whoever turns back by mistake from what they have begun keeps it. */
export function askBeforeLeaving(isBegun: () => boolean) {
  const onTop = useOnTop()
  onLeave(async () => {
    if (!isBegun() || ((await ask('离开后，已编辑的内容不会保留，确定离开？')) && onTop())) back()
  })
  // What was on its way has arrived, and the page has gone by itself.
  onUnload(decline)
}
