import { onWeb } from '@/corvex'
import { whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import type { Reply } from '@/platform/request'
import { untilEmpty, usePagedList } from '@/ui/lists/paged'
import type { Deal } from './deals'
import type { Market } from './markets'
import { useWay } from './way'

/** Goods of a marketplace, which `ask` finds page by page, and the way to one of them. */
export function useDeals({ source, name, mask }: Market, ask: (page: number) => Promise<Reply<Deal[]>>) {
  const onTop = useOnTop()
  const { find } = useWay()
  /** The last page that was asked for. */
  let last = 1

  /** The marketplace may want people to agree to something first. That opens by itself; the list can be asked for again. */
  async function agreed(page: number) {
    const reply = await ask(page)
    if (reply.code === 4001 && typeof reply.data?.url === 'string' && onTop()) void onWeb(reply.data.url)
    return reply
  }

  const deals = usePagedList(page => {
    last = page
    return untilEmpty(page, mask && page === 1 ? whileLoading(mask, agreed(page)) : agreed(page))
  })
  return { deals, follow: ({ id }: Deal) => find(() => source.wayTo(id, 'list', last), name) }
}
