/*
 * Checks that the price named for goods is that of the choice their page opens with. A generator
 * sells out one SKU after the other in a seeded world that both tests share. The first test takes
 * all shops but the free one and the second only that, so neither meets stock that the other has
 * emptied.
 */
import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { freeShop } from '../../../src/api/shop'
import { defaultChoice, skuOf } from '../../../src/components/goods/sku'
import { lineOf } from '../orders/bill'
import { type Goods, skuById } from './goods'
import { goodsRecord } from './showcase'

const world = seedWorld()

/** What is chosen as the page of goods opens, until all of it has sold out, one after the other. */
function* choices(goods: Goods) {
  while (goods.skus.some(({ stock }) => stock > 0)) {
    const page = goodsRecord(world, goods)
    const { id } = skuOf(page.sku, defaultChoice(page.spu, page.sku, page.price))!
    const sku = skuById(world, id)!
    yield { page, sku }
    // Runs only when the test asks for the next choice, so the checks still see this SKU in stock.
    sku.stock = 0
  }
}

test('goods open with a choice that costs and earns what every list says of them, whatever has sold out', () => {
  for (const goods of world.goods.filter(({ shop_id }) => shop_id !== freeShop))
    for (const { page, sku } of choices(goods)) {
      const { id, price, dz_redpacket } = page
      expect({ id, price: sku.price, dz_redpacket: sku.dz_redpacket }).toEqual({ id, price, dz_redpacket })
      expect(sku.stock).toBeGreaterThan(0)
    }
})

test('free goods cost what their page says, whatever has sold out', () => {
  for (const goods of world.goods.filter(({ shop_id }) => shop_id === freeShop)) {
    const { min_price } = goodsRecord(world, goods)
    for (const { page, sku } of choices(goods)) {
      const { price } = lineOf(world, { goods_id: goods.id, sku_id: sku.id, number: 1 })
      expect([page.min_price, price]).toEqual([min_price, min_price])
    }
  }
})
