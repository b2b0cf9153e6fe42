/*
 * Answers the requests of the tills from the stock of the world. answerCashier goes through the
 * same settle as the API, so faults switched on there show here too, but it has its own token
 * header and puts status and message into the body. Login gives out a token, and the other
 * handlers turn it into a clerk before they touch the stock.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { CashierApi } from '../src/api/cashier'
import { settle } from './api'
import { jsonOf } from './http'
import { Outcome, refuse } from './outcome'
import type { World } from './world'
import { clerkBy, count, enter, onShelf } from './world/stock/stock'

interface Question<K extends keyof CashierApi> {
  world: World
  send: CashierApi[K]['send']
  token: string
}

export const cashierAnswers: { [K in keyof CashierApi]: (question: Question<K>) => CashierApi[K]['data'] } = {
  'POST /cashier/passport/login': ({ world, send }) => ({
    token: enter(world, send.shop_id, send.username, send.password),
  }),
  'GET /cashier/goods/list': ({ world, send, token }) => ({
    list: {
      data: onShelf(world, clerkBy(world, token), send.goodsBarCode).map(
        ({ id, name, price, memberPrice, stock }) => ({
          ...{ goods_id: id, goods_name: name, goods_price_min: price, stock_total: stock },
          skuList: [{ vip_one_price: memberPrice }],
        }),
      ),
    },
  }),
  'POST /cashier/goods/checkStock': ({ world, send, token }) => {
    count(world, clerkBy(world, token), send.goodsId, send.stock)
    return null
  },
}

/** Plays the server of the tills, which has staff of its own and tells in its own way what came of a request. */
export const answerCashier = (world: World, request: IncomingMessage, response: ServerResponse) =>
  settle(world, request, response, async (path, { searchParams }) => {
    // Puts back the first segment, which settle has cut off.
    const endpoint = `${request.method} /cashier${path}`
    // Outside the try below, so an unknown path gets a real 404 rather than a refusal in the
    // manner of the tills.
    if (!Object.hasOwn(cashierAnswers, endpoint)) refuse('API 接口不存在', 0, null, 404)
    const act = cashierAnswers[endpoint as keyof CashierApi] as (question: object) => unknown
    const body = request.method === 'GET' ? {} : await jsonOf(request)
    const send = { ...Object.fromEntries(searchParams), ...body }
    // The HTTP status stays 200 and the body tells the result. As the code is never 1 here, settle
    // doesn't turn the data into texts.
    const told = (status: number, message: string, data: unknown) =>
      new Outcome(status, '', data, 200, { status, message })
    try {
      return told(
        200,
        '操作成功',
        act({ world, send, token: String(request.headers['cashier-token'] ?? '') }),
      )
    } catch (refusal) {
      // A refusal without a code of its own, which has 0, is told as 500; a code of 401 stays 401.
      // Other errors go on to settle, which logs them.
      if (refusal instanceof Outcome) return told(refusal.code || 500, refusal.msg, null)
      throw refusal
    }
  })
