/*
 * Changes goods already in the world, found by number: their price and stock, or whether they are
 * listed.
 */
import { refuse } from '../outcome'
import { goodsById } from '../world/goods/goods'
import { deed } from './deed'

export const goodsDeeds = {
  restock: deed('商品调价、改库存', { goods: 1, price: '99.00', stock: 5 }, (world, { goods, ...facts }) => {
    // Price and stock belong to the skus, so each one is changed.
    for (const sku of goodsById(world, goods)?.skus ?? refuse('没有这个商品')) Object.assign(sku, facts)
  }),
  list: deed('商品下架、重新上架', { goods: 1, listed: false }, (world, { goods, listed }) => {
    const found = goodsById(world, goods) ?? refuse('没有这个商品')
    found.listed = listed
  }),
}
