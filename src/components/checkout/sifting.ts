import { openAttempt } from '@/platform/attempts'
import { ask } from '@/platform/feedback'
import { onShow, useOnTop } from '@/platform/page'
import type { Priced } from './checkout'
import { namesOf, type Terms } from './terms'

/**
 * Goods sell out or go while somebody makes up their mind: the rest is bought without them. What this gives tells whether
 * the rest has a price (`load`), and nothing when all is there.
 */
export function useSifting(terms: Terms, priced: Priced, load: () => Promise<boolean>) {
  const onTop = useOnTop()
  // An order that is on its way may have taken the last ones itself.
  const matters = () => onTop() && !openAttempt(namesOf(terms))
  let running: Promise<boolean | undefined> | undefined

  async function goOnWithout() {
    const titles = new Map(
      priced.shops.flatMap(({ products }) => products.map(({ sku, title }) => [sku.id, title])),
    )
    const scarce = (await terms.sift?.(matters)) ?? []
    running = undefined
    if (!scarce.length) return undefined
    if (!terms.skus.length) return false
    const [first, ...others] = scarce.flatMap(sku => titles.get(sku) ?? [])
    const what = first ? `“${first}”${others.length ? `等${scarce.length}件商品` : ''}` : '部分商品'
    void ask({ content: `${what}库存不足或已下架，订单已为您调整`, confirmText: '我知道了', notice: true })
    return load()
  }

  const sift = () => (running ??= goOnWithout())
  onShow(sift)
  return sift
}
