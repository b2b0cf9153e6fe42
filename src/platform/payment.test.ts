import { expect, test, vi } from 'vitest'

vi.mock('./feedback', () => ({ present: vi.fn() }))

const order = {
  appId: 'wx2',
  timeStamp: 1700000000,
  nonceStr: 'n',
  package: 'prepay_id=1',
  signType: 'MD5',
  paySign: 's',
}

test.each([
  ['MicroMessenger/8.0', 'ok', 'paid'],
  ['MicroMessenger/8.0', 'cancel', 'cancelled'],
  ['MicroMessenger/8.0', 'fail', 'failed'],
  ['AlipayClient/10.5', '9000', 'paid'],
  ['AlipayClient/10.5', '8000', 'unknown'],
  ['AlipayClient/10.5', '6001', 'cancelled'],
  ['AlipayClient/10.5', '4000', 'failed'],
  ['Chrome', '', 'failed'],
])('%s answers "%s": %s', async (userAgent, said, outcome) => {
  vi.resetModules()
  vi.stubGlobal('navigator', { userAgent })
  const ways: [string, object][] = []
  vi.stubGlobal('WeixinJSBridge', {
    invoke(name: string, fields: object, done: (answer: object) => void) {
      ways.push([name, fields])
      done({ err_msg: `get_brand_wcpay_request:${said}` })
    },
  })
  vi.stubGlobal('AlipayJSBridge', {
    call(name: string, fields: object, done: (answer: object) => void) {
      ways.push([name, fields])
      done({ resultCode: said })
    },
  })
  const { pay } = await import('./payment')
  const isWechat = userAgent.startsWith('Micro')
  const info = isWechat ? order : { tradeNO: '7' }
  expect(await pay(isWechat ? 'wxpay' : 'alipay', JSON.stringify(info))).toBe(outcome)
  if (said)
    expect(ways).toEqual([
      isWechat
        ? ['getBrandWCPayRequest', { ...order, timeStamp: '1700000000' }]
        : ['tradePay', { tradeNO: '7' }],
    ])
})
