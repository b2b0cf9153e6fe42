import { expect, test } from 'vitest'
import { seedWorld } from '..'
import type { OrderReview } from '../../../src/api/comment'
import type { Outcome } from '../../outcome'
import { commentsOn } from '../goods/comments'
import { shopById, shopRecord } from '../merchants/shops'
import { demo } from '../people/demo'
import { ownComments, review } from './reviews'

const world = seedWorld()
const received = world.orders.find(({ user, state }) => user === demo.member && state === 'received')!
const [row] = received.rows
const shop = { id: received.shop_id, describe: 1, logistics: 5, service: 5, deliver: 5 }
const words = (facts: object = {}) =>
  [{ ...row, comment: ' 伞骨断了 ', state: 2, imgList: [], ...facts }] as unknown as OrderReview['goodsList']

const refusal = (send: Partial<OrderReview>, order = received) => {
  try {
    review(world, order, { order_id: order.id, shop, goodsList: words(), ...send })
  } catch (outcome) {
    return (outcome as Outcome).msg
  }
}

test('a buyer says once what goods and shop were like, and both show it', () => {
  expect(refusal({ shop: { ...shop, deliver: 0 } })).toBe('请给店铺评分')
  expect(refusal({ goodsList: words({ id: 1 }) })).toBe('订单中没有这件商品')
  expect(refusal({ goodsList: words({ imgList: ['javascript:alert(1)'] }) })).toContain('图片无效')
  expect(
    refusal(
      {},
      world.orders.find(({ state }) => state === 'shipped')!,
    ),
  ).toBe('收货后才能评价')
  expect(received.state).toBe('received')

  // Enough buyers to be heard.
  const seller = shopById(world, received.shop_id)!
  const before = shopRecord(world, seller).score_describe
  for (let buyer = 0; buyer < 20; buyer++)
    world.orders.push({ ...received, id: -buyer, rating: { ...shop, describe: 1 } })
  expect(refusal({})).toBeUndefined()
  expect(refusal({})).toBe('订单已评价')
  expect(received.state).toBe('done')
  expect(shopRecord(world, seller).score_describe).toBeLessThan(before)
  expect(commentsOn(world, row!.goods_id)[0]).toMatchObject({ content: '伞骨断了', score: 1 })
  expect(ownComments(world, demo.member)[0]).toMatchObject({
    state_text: '差评',
    order_goods: { title: row!.title, price: row!.price },
  })
})
