import { expect, test } from 'vitest'
import { complete } from './complete'

test.each([
  [
    'GET /corvex/order/getOrderInfo',
    { id: 7, goods: [{ id: 1 }] },
    { goods: [{ id: 1, refund_status: 0, title: '' }], pay: { pay_type: 0 } },
  ],
  ['POST /questionnaire/check', null, { show: false }],
  ['GET /corvex/address/getaddress', null, { data: [] }],
  ['GET /level/getLevelLog', null, []],
  ['GET /merch/shopInfo/shopId/4', { id: 4 }, { shopname: '', group_qrcode: '' }],
])('%s is whole, whatever was left out', (endpoint, sent, whole) =>
  expect(complete(endpoint, sent)).toMatchObject(whole),
)

test('what may be missing stays so', () => {
  expect(complete('GET /corvex/order/getOrderInfo', null)).toBeNull()
  expect(complete('GET /corvex/product/lists', { data: [{ id: 1 }] })).not.toHaveProperty('last_page')
  expect(complete('GET /corvex/product/lists', { data: [{ id: 1 }] })).not.toHaveProperty('data.0.isLive')
})
