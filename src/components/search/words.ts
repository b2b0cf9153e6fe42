import { back, prePage } from '@/corvex'
import { topPage, wakeBelow } from '@/platform/pages'

/** Leads from results back to where their words came from, and there they can be changed. */
export async function changeWords(words: string) {
  const page = topPage()
  await wakeBelow()
  if (page !== topPage()) return
  prePage<{ edit(text: string): void }>()?.edit?.(words)
  back()
}
