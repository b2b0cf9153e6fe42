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

test.each([
  [
    'GET /corvex/order/getOrderInfo',
    { id: '7', state: '1', order_no: 2024 },
    { id: 7, state: 1, order_no: '2024' },
  ],
  // Lists end where the last page does, also behind the ninth.
  ['GET /corvex/product/lists', { current_page: '2', last_page: '10' }, { current_page: 2, last_page: 10 }],
  [
    'POST /corvex/order/getOrderGoodsList',
    { orderData: { statis: { allsub: '0.00' } } },
    { orderData: { statis: { allsub: '0.00' } } },
  ],
  ['POST /corvex/order/getOrderGoodsList', {}, { orderData: { statis: { allsub: 0 } } }],
  ['POST /questionnaire/check', { show: '0' }, { show: false }],
  // Some rows are people, others posts.
  ['GET /corvex/find/find/getList', { data: [{ id: '3', type: 'video' }] }, { data: [{ id: 3 }] }],
  // A number of so many digits would be another one.
  ['GET /corvex/order/getOrderInfo', { id: '90071992547409931' }, { id: '90071992547409931' }],
  [
    'GET /corvex/common/init',
    { modulesData: { homeModules: [] } },
    { modulesData: { homeModules: { item: [] } } },
  ],
  // Who has asked for a record is refused without one.
  ['GET /corvex/order/getOrderInfo', [], undefined],
])('%s has the form of its type: %j', (endpoint, sent, whole) =>
  expect({ data: complete(endpoint, sent) }).toMatchObject({ data: whole }),
)

test('what may be missing stays so', () => {
  expect(complete('GET /corvex/common/update', null)).toBeNull()
  // A store that has taken nothing yet may see its ledger all the same.
  expect(complete('GET /Manage/ledgerMoney', [])).toBeNull()
  expect(complete('GET /corvex/product/lists', { data: [{ id: 1 }] })).not.toHaveProperty('last_page')
  expect(complete('GET /corvex/product/lists', { data: [{ id: 1 }] })).not.toHaveProperty('data.0.isLive')
  // An inviter hides only where the server says so.
  const refreshed = complete('POST /corvex/user/refresh', { userinfo: { id: 1, superior_id: 2 } })
  expect(refreshed).not.toHaveProperty('userinfo.superior_isShow')
})
