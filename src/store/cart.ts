import { computed, reactive, ref, watch } from 'vue'
import { auth, toLogin } from '@/corvex'
import { now } from '@/platform/clock'
import { toast } from '@/platform/feedback'
import type { CartGoods, CartProduct } from '@/platform/keptRecords'
import { call, ok } from '@/platform/request'
import { storage } from '@/platform/storage'
import { countBadge } from './statistics'
import { user } from './user'

export type { CartGoods, CartProduct }

export interface CartShop {
  shop_id: number
  shop_name: string
  check: boolean
  products: CartProduct[]
}

const key = 'corvex:cart'

/** All else follows from the lines, the latest first. */
const lines = ref(storage.get(key) ?? [])
watch(lines, list => storage.set(key, list), { deep: true })

/** Takes over what another tab has changed. One that was put to sleep learns of it when it is seen again. */
function follow() {
  const kept = storage.get(key) ?? []
  if (JSON.stringify(kept) !== JSON.stringify(lines.value)) lines.value = kept
}
addEventListener('storage', event => event.key === key && follow())
document.addEventListener('visibilitychange', () => document.hidden || follow())

const operate = ref(false)

/** What is sold out can only be moved or removed. */
const choosable = (line: CartProduct) => operate.value || line.sku.stock > 0
const allChosen = (products: CartProduct[]) => {
  const some = products.filter(choosable)
  return some.length > 0 && some.every(line => line.checked)
}
const chosen = computed(() => lines.value.filter(line => line.checked && choosable(line)))

const list = computed(() => {
  const shops = new Map<number, CartShop>()
  for (const line of lines.value) {
    const { shop_id, shop_name } = line
    const shop = shops.get(shop_id) ?? { shop_id, shop_name, check: false, products: [] }
    shop.products.push(line)
    shops.set(shop_id, shop)
  }
  return [...shops.values()].map(shop => ({ ...shop, check: allChosen(shop.products) }))
})

const choose = (products: CartProduct[], checked: boolean) =>
  products.forEach(line => (line.checked = checked))

/** Numbers are whole, from 1 to what is in stock. */
export const within = (number: number, stock: number) => Math.max(1, Math.min(Math.trunc(number) || 1, stock))

/** What a shopper asked for, as far as it is there. */
export function granted(number: number, stock: number) {
  if (number > stock) toast(`数量不能超过库存 ${stock} 件`)
  return within(number, stock)
}

/** What the shop has of these goods today: nothing once they are gone, and no list without a clear answer. */
export async function skusToday(goods_id: number) {
  const send = { id: String(goods_id) }
  const { code, data } = await call('GET /corvex/product/goods', send, { anonymous: true })
  return code === 1 ? data.sku : code === 0 ? [] : undefined
}

type Skus = NonNullable<Awaited<ReturnType<typeof skusToday>>>

/** What the shop says today about a line. */
function renew(line: CartProduct, skus: Skus) {
  const { price, stock } = skus.find(({ id }) => id === line.sku.id) ?? { ...line.sku, stock: 0 }
  const lacking = stock > 0 && stock < line.number
  Object.assign(line.sku, { price, stock })
  if (lacking) line.number = stock
  return lacking
}

/** The server switches a favourite on and off, so one that is there already is left alone. */
async function makeFavourite(id: number) {
  const goods = await call('GET /corvex/product/goods', { id: String(id) })
  if (!ok(goods) || goods.data.follow) return goods.code === 1
  const reply = await call('POST /corvex/product/follow', { id })
  if (!ok(reply) || !reply.data) return false
  countBadge('collection', true)
  return true
}

/** What the shopper has put aside to buy. It belongs to the phone, whoever is signed in. */
export const cart = reactive({
  /** The lines by shop. */
  list,
  /** The page is in edit mode. */
  operate,
  /** Lines in the cart, and how many of them are chosen. */
  cartnum: computed(() => lines.value.length),
  allnum: computed(() => chosen.value.length),
  /** What the chosen ones cost, without freight. */
  allsum: computed(() => {
    const cents = chosen.value.map(({ sku, number }) => Math.round(Number(sku.price) * 100) * number)
    return String(cents.reduce((sum, some) => sum + some, 0) / 100)
  }),
  /** Everything is chosen. */
  status: computed(() => allChosen(lines.value)),

  choosable,

  /** The same SKU again raises its number. */
  add(goods: CartGoods) {
    const { id, stock, price } = goods.sku
    if (stock < 1) return toast('这一款卖完了')
    const same = lines.value.find(line => line.sku.id === id)
    const number = goods.number + (same?.number ?? 0)
    lines.value = [
      { ...goods, number: within(number, stock), checked: true, firstPrice: price },
      ...lines.value.filter(line => line !== same),
    ]
    if (number > stock) toast(`库存仅${stock}件，已全部加入购物车`)
    else toast('已加入购物车', { icon: 'success' })
  },

  /** Removes what is chosen. */
  del: () => cart.drop(chosen.value.map(({ sku }) => sku.id)),

  /** What was ordered or moved leaves the cart, whatever is chosen by now. */
  drop: (skus: number[]) => void (lines.value = lines.value.filter(({ sku }) => !skus.includes(sku.id))),

  /** What may have been ordered stays, but isn't bought along with what is chosen next. */
  unchoose: (skus: number[]) =>
    choose(
      lines.value.filter(({ sku }) => skus.includes(sku.id)),
      false,
    ),

  empty: () => void (lines.value = []),

  /** Brings prices and stock up to date. Without an answer a line stays as it was. */
  async refresh() {
    let lacking = false
    const ask = async (id: number) => {
      const skus = await skusToday(id)
      if (!skus) return
      for (const line of lines.value) if (line.goods_id === id && renew(line, skus)) lacking = true
    }
    await Promise.all([...new Set(lines.value.map(line => line.goods_id))].map(ask))
    if (lacking) toast('部分商品库存不足，数量已为您调整')
  },

  /** The chosen goods become favourites and leave the cart. */
  async move() {
    if (!user.isLogin) return toLogin()
    const moving = chosen.value
    const ids = [...new Set(moving.map(line => line.goods_id))]
    const moved = new Set<number>()
    await Promise.all(ids.map(async id => (await makeFavourite(id)) && moved.add(id)))
    cart.drop(moving.filter(line => moved.has(line.goods_id)).map(({ sku }) => sku.id))
    if (moved.size === ids.length) toast('已移入收藏夹', { icon: 'success' })
  },

  cartchoose: () => choose(lines.value, !cart.status),
  shopchoose: (shop: CartShop) => choose(shop.products, !shop.check),
  choose: (line: CartProduct) => choose([line], !line.checked),

  setNumber: (line: CartProduct, number: number) => void (line.number = granted(number, line.sku.stock)),

  /** Takes the chosen lines to checkout. */
  settlement: () =>
    auth('/pages/user/order/addorder', {
      type: 'cart',
      data: chosen.value.map(({ goods_id, number, sku }) => ({ goods_id, number, sku_id: sku.id })),
      is_verify_card: chosen.value.some(line => line.is_verify_card) ? 1 : 0,
      at: now(),
    }),
})
