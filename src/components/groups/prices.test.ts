import { expect, test } from 'vitest'
import type { GroupSku } from '@/api/groups'
import { ladderPrice, pricesOf } from './prices'

const skus = (...prices: [price: string, alone: string, stock?: number][]) =>
  prices.map(([price, market_price, stock = 1]) => ({ price, market_price, stock }) as GroupSku)

test.each([
  ['two SKUs', skus(['19.9', '39'], ['9.9', '29']), ['9.90', '39.00', '29.00-39.00']],
  ['prices are numbers', skus(['9', '10'], ['10', '9']), ['9.00', '10.00', '9.00-10.00']],
  ['one price', skus(['9', '12'], ['9', '12']), ['9.00', '12.00', '12.00']],
  ['the cheapest has sold out', skus(['9', '12', 0], ['11', '14']), ['11.00', '14.00', '14.00']],
  ['no SKUs', [], ['8.80', '8.80', '8.80']],
])('%s', (_, sku, [min_price, market_price, interval_market_price]) =>
  expect(pricesOf({ sku, price: '8.80' })).toEqual({ min_price, market_price, interval_market_price }),
)

test('a ladder takes its part to the cent', () => {
  expect(ladderPrice('10.00', { discount: 90 })).toBe('9.00')
  expect(ladderPrice('33.33', { discount: 85 })).toBe('28.33')
  expect(ladderPrice('10.00')).toBe('10.00')
})
