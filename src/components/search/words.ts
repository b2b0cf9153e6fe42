import { back, prePage, to } from '@/corvex'
import { topPage, wakeBelow } from '@/platform/pages'
import type { Query } from '@/platform/url'

/**
 * Leads from results back to where their words came from, and there they can be changed. Nothing lies below what a link has
 * opened: that leads on to a search of its own.
 */
export async function changeWords(words: string, about: Query = {}) {
  if (!prePage()) return to('/pages/page/search', { ...about, search: words })
  const page = topPage()
  await wakeBelow()
  if (page !== topPage()) return
  prePage<{ edit(text: string): void }>()?.edit?.(words)
  back()
}
