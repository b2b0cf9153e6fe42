import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { feedback } from '@/platform/feedback'
import { openPage } from '@/platform/pages'
import * as request from '@/platform/request'
import { parseQuery } from '@/platform/url'
import { cart, type CartGoods } from './cart'
import { user } from './user'

vi.mock('@/platform/pages', async original => ({ ...(await original<object>()), openPage: vi.fn() }))

const call = vi.spyOn(request, 'call')
const answer = (act: (id: number) => unknown) =>
  call.mockImplementation(async (_, send) => act(Number((send as { id: unknown }).id)) as never)
const reply = (code: number | undefined, data?: unknown) => ({
  code,
  data,
  msg: '',
  status: 200,
  told: false,
})

const goods = (id: number, shop_id: number, price: string, number = 1, stock = 9): CartGoods => ({
  shop_id,
  shop_name: `店${shop_id}`,
  goods_id: id * 10,
  title: `商品${id}`,
  image: '',
  number,
  sku: { id, price, difference: ['红'], stock },
})
const line = (id: number) => cart.list.flatMap(shop => shop.products).find(({ sku }) => sku.id === id)!
const ids = () => cart.list.map(shop => shop.products.map(({ sku }) => sku.id))

beforeEach(() => {
  cart.operate = false
  cart.empty()
  cart.add(goods(1, 7, '19.90', 3))
  cart.add(goods(2, 8, '0.10'))
  cart.add(goods(3, 7, '5.00'))
})

test('lines stand by shop, the latest first, and come in chosen', () => {
  expect(ids()).toEqual([[3, 1], [2]])
  expect(cart).toMatchObject({ cartnum: 3, allnum: 3, allsum: '64.8', status: true })
})

test('the same SKU again raises its number, up to the stock', () => {
  cart.add(goods(1, 7, '19.90', 2))
  expect([line(1).number, cart.cartnum, feedback.toast?.text]).toEqual([5, 3, '已加入购物车'])
  cart.add(goods(1, 7, '19.90', 6))
  expect([line(1).number, feedback.toast?.text]).toEqual([9, '库存仅9件，已全部加入购物车'])
  cart.add(goods(4, 7, '1.00', 1, 0))
  expect([cart.cartnum, feedback.toast?.text]).toEqual([3, '这一款卖完了'])
})

test.each([
  [4, 4],
  [0, 1],
  [NaN, 1],
  [2.7, 2],
  [10, 9],
])('a number of %s becomes %s', (typed, number) => {
  cart.setNumber(line(1), typed)
  expect(line(1).number).toBe(number)
})

test('circles of lines, shops and cart follow each other', () => {
  const circles = () => [cart.status, ...cart.list.map(shop => shop.check)]
  cart.choose(line(3))
  expect(circles()).toEqual([false, false, true])
  cart.shopchoose(cart.list[0]!)
  expect(circles()).toEqual([true, true, true])
  cart.cartchoose()
  expect(circles()).toEqual([false, false, false])
  expect(cart).toMatchObject({ allnum: 0, allsum: '0' })
  cart.cartchoose()
  expect(cart.allnum).toBe(3)
})

test('what is sold out can be removed but not bought', () => {
  line(1).sku.stock = 0
  expect(cart).toMatchObject({ status: true, allnum: 2, allsum: '5.1' })
  cart.operate = true
  expect(cart.allnum).toBe(3)
})

test('removing takes the chosen lines', () => {
  cart.choose(line(3))
  cart.del()
  expect(ids()).toEqual([[3]])
})

test('two tabs share one cart', async () => {
  await nextTick()
  vi.resetModules()
  const { cart: other } = await import('./cart')
  other.add(goods(4, 8, '1.00'))
  await nextTick()
  dispatchEvent(new StorageEvent('storage', { key: 'corvex:cart' }))
  cart.add(goods(5, 9, '1.00'))
  expect(ids()).toEqual([[5], [4, 2], [3, 1]])
})

test('prices and stock follow the shop, and what got scarce is said', async () => {
  const today: Record<number, unknown> = {
    10: reply(1, { sku: [{ id: 1, price: '18.00', stock: 2 }] }),
    20: reply(0),
    30: reply(undefined),
  }
  answer(id => today[id])
  await cart.refresh()
  expect(line(1)).toMatchObject({ number: 2, firstPrice: '19.90', sku: { price: '18.00', stock: 2 } })
  expect(line(2)).toMatchObject({ number: 1, sku: { price: '0.10', stock: 0 } })
  expect(line(3)).toMatchObject({ sku: { price: '5.00', stock: 9 } })
  expect(feedback.toast?.text).toBe('部分商品库存不足，数量已为您调整')
})

test('moving leaves favourites, also of what was one before, and keeps what was refused', async () => {
  user.isLogin = true
  const favourites = new Set([10])
  call.mockImplementation(async (endpoint, send) => {
    const id = Number((send as { id: unknown }).id)
    if (endpoint.startsWith('GET')) return reply(1, { follow: favourites.has(id) }) as never
    if (id === 20) return reply(undefined) as never
    if (!favourites.delete(id)) favourites.add(id)
    return reply(1, favourites.has(id)) as never
  })
  await cart.move()
  expect([...favourites].sort()).toEqual([10, 30])
  expect(ids()).toEqual([[2]])
})

test('settling hands the chosen lines to checkout, after a login', () => {
  cart.choose(line(3))
  user.isLogin = false
  cart.settlement()
  expect(openPage).toHaveBeenLastCalledWith(expect.stringContaining('/pages/user/auth/phone?url='))
  user.isLogin = true
  cart.settlement()
  const [path, query] = vi.mocked(openPage).mock.lastCall![0].split('?')
  const { type, data } = parseQuery(query!)
  expect([path, type, JSON.parse(data!)]).toEqual([
    '/pages/user/order/addorder',
    'cart',
    [
      { goods_id: 20, number: 1, sku_id: 2 },
      { goods_id: 10, number: 3, sku_id: 1 },
    ],
  ])
})

test('the cart survives a restart', async () => {
  cart.choose(line(3))
  await nextTick()
  vi.resetModules()
  const { cart: restarted } = await import('./cart')
  expect(restarted.list).toEqual(cart.list)
})
