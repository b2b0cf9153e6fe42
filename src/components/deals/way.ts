import { onWeb } from '@/corvex'
import { whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { openOtherApp } from '@/platform/program'
import { ok, type Reply } from '@/platform/request'
import { useOnce } from '@/ui/forms/once'
import type { Way } from './deals'

/** Leads to goods of a marketplace, once however often they are tapped, and only while the page is there. */
export function useWay() {
  const onTop = useOnTop()

  const [follow] = useOnce(async ({ app, web }: Way, name?: string) => {
    if (app && (await openOtherApp(app))) return
    if (onTop()) await onWeb(web, name)
  })

  const [find] = useOnce(async (ask: () => Promise<Reply<Way>>, name?: string) => {
    const reply = await whileLoading('打开中', ask())
    if (onTop() && ok(reply)) await follow(reply.data, name)
  })

  return { follow, find }
}
