import { randomBytes } from 'node:crypto'
import type { World } from '..'
import { refuse } from '../../outcome'
import { beside } from '../beside'
import type { Order } from './orders'

/** What a shopper has been shown. */
interface Quote {
  price: string
  time: number
  /** What it led to. */
  sent?: { words: string; orders: Order[] }
}

const quotesOf = beside(() => new Map<string, Quote>())

/** Remembers a price that is shown; gives the token that orders refer to it with. */
export function quote(world: World, price: string) {
  const token = randomBytes(16).toString('hex')
  const quotes = quotesOf(world)
  for (const [old, { time }] of quotes) if (Date.now() - time > 7_200_000) quotes.delete(old)
  quotes.set(token, { price, time: Date.now() })
  return token
}

const placed = '订单已提交，请查看订单'

/**
 * Places orders at the price that was shown, or not at all. The same submission once more brings no second order, also
 * when nobody remembers what was shown.
 */
export function honour(world: World, token: string, send: unknown, place: (price: string) => Order[]) {
  const known = world.orders.some(order => token && order.token === token)
  const quote = quotesOf(world).get(token) ?? refuse(known ? placed : '页面已过期，请核对后重新提交')
  const words = JSON.stringify(send)
  if (quote.sent) {
    const { sent } = quote
    const again = sent.words === words && sent.orders.every(({ state }) => state === 'unpaid')
    return again ? sent.orders : refuse(placed)
  }
  const orders = place(quote.price)
  quote.sent = { words, orders }
  return orders
}

/** Refuses a price that has changed since it was shown. */
export const mustEqual = (price: string, shown: string) =>
  price === shown || refuse('价格有变动，请核对后重新提交')
