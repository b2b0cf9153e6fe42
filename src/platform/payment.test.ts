import { afterEach, expect, test, vi } from 'vitest'

const notify = vi.hoisted(() => vi.fn())
vi.mock('./feedback', () => ({ notify }))
vi.mock('./pages', () => ({ topPage: vi.fn() }))
afterEach(() => void vi.clearAllMocks())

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
  ['Chrome', '', 'refused'],
])('%s answers "%s": %s', async (userAgent, said, outcome) => {
  vi.resetModules()
  vi.unstubAllGlobals()
  vi.stubGlobal('navigator', { userAgent })
  const ways: [string, object][] = []
  const { pay } = await import('./payment')
  const isWechat = userAgent.startsWith('Micro')
  const info = isWechat ? order : { tradeNO: '7' }
  const paid = pay(isWechat ? 'wxpay' : 'alipay', JSON.stringify(info))

  // Whoever is quick pays before the bridge is there.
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
  for (const name of ['Weixin', 'Alipay']) document.dispatchEvent(new Event(`${name}JSBridgeReady`))
  expect(await paid).toBe(outcome)
  expect(notify.mock.calls.flat()).toEqual(said ? [] : ['请在微信或支付宝中打开付款'])
  if (said)
    expect(ways).toEqual([
      isWechat
        ? ['getBrandWCPayRequest', { ...order, timeStamp: '1700000000' }]
        : ['tradePay', { tradeNO: '7' }],
    ])
})
