import { randomBytes } from 'node:crypto'
import type { World } from '..'
import { refuse } from '../../outcome'
import { digest } from '../people/people'
import { check, isSame } from '../people/passwords'

/** Somebody who works in a store, as its tills know them. They need no account of the app. */
export interface Clerk {
  store: string
  number: string
  /** As a hash. */
  password: string
  /** What their phones are known by, as digests. */
  logins: string[]
}

/** Goods on the shelf of a store. */
export interface ShelfGoods {
  id: number
  store: string
  barcode: string
  name: string
  price: string
  memberPrice: string
  stock: number
}

/** Gives a new token to who knows the password. */
export function enter(world: World, store: string, number: string, password: string) {
  const clerk = world.clerks.find(clerk => clerk.store === store && clerk.number === number)
  const isRight = () => Boolean(clerk && isSame(String(password), clerk.password))
  check(world, `clerk ${store} ${number}`, '员工编号或密码错误', isRight)
  const token = randomBytes(16).toString('hex')
  clerk!.logins.push(digest(token))
  return token
}

export const clerkBy = (world: World, token: string) =>
  world.clerks.find(({ logins }) => logins.includes(digest(token))) ?? refuse('请重新登录', 401)

export const onShelf = (world: World, { store }: Clerk, barcode: string) =>
  world.shelves.filter(goods => goods.store === store && goods.barcode === barcode)

export function count(world: World, { store }: Clerk, id: unknown, stock: unknown) {
  const goods = world.shelves.find(goods => goods.store === store && goods.id === Number(id))
  if (!goods) return refuse('没有找到该商品')
  if (!/^\d{1,6}$/.test(String(stock))) refuse('请输入正确的库存')
  goods.stock = Number(stock)
}
