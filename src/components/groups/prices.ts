import type { GroupGoods, Ladder } from '@/api/groups'
import { buyable } from '@/components/goods/sku'
import { money } from '@/corvex'
import { bcdiv, bcmul } from '@/corvex/sums'

/** What each pays in a team of this size. */
export const ladderPrice = (price: string, ladder?: Pick<Ladder, 'discount'>) =>
  ladder ? money(bcdiv(bcmul(price, ladder.discount), 100)) : price

/** What goods cost before one of several SKUs is chosen. Alone it is the highest price that is told. */
export function pricesOf({ sku, price }: Pick<GroupGoods, 'sku' | 'price'>) {
  if (!sku.length) return { min_price: price, market_price: price, interval_market_price: price }
  const there = buyable(sku)
  const together = there.map(({ price }) => Number(price))
  const alone = there.map(({ market_price }) => Number(market_price))
  const [low, high] = [money(Math.min(...alone)), money(Math.max(...alone))]
  return {
    min_price: money(Math.min(...together)),
    market_price: high,
    interval_market_price: low === high ? low : `${low}-${high}`,
  }
}
