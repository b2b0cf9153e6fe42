import { beforeEach, expect, test, vi } from 'vitest'

vi.mock('./feedback', async actual => ({ ...(await actual<object>()), notify: vi.fn() }))

const start = async (agent: string, address: string) => {
  vi.resetModules()
  vi.stubEnv('VITE_APPID', 'wx1')
  vi.stubEnv('VITE_ALIPAYID', 'ali1')
  vi.stubGlobal('navigator', { userAgent: agent })
  vi.stubGlobal('location', { origin: 'http://app', href: address, replace: vi.fn() })
  return import('./account')
}

beforeEach(() => {
  sessionStorage.clear()
  // Whoever has sent the link.
  localStorage.setItem('invite_code', JSON.stringify('800004'))
})

test.each([
  [
    'MicroMessenger/8.0',
    'weixin',
    'https://open.weixin.qq.com/connect/oauth2/authorize?appid=wx1&redirect_uri=http%3A%2F%2Fapp%2F%23%2Flogin&',
    (state: string) => `http://app/?code=old&state=old&code=c%2F1&state=${state}#/login`,
    { platform: 'h5_weixin', code: 'c/1', invite_code: '800004' },
  ],
  [
    'AlipayClient/10.5',
    'alipay',
    'https://openauth.alipay.com/oauth2/publicAppAuthorize.htm?app_id=ali1&scope=auth_base&',
    (state: string) => `http://app/?auth_code=c1&state=${state}#/login?auth_code=stranger&state=x`,
    { platform: 'h5_alipay', code: 'c1', invite_code: '800004' },
  ],
] as const)(
  '%s asks on a page of its own, and comes back with a code that counts once',
  async (agent, service, page, back, account) => {
    const before = await start(agent, 'http://app/#/login')
    expect(before.services).toEqual([service])
    expect(await before.authorise(service)).toBeUndefined()
    const asked = vi.mocked(location.replace).mock.calls[0]![0] as string
    expect(asked).toContain(page)

    const planted = await start(agent, back('planted'))
    expect([planted.returnedCode(), planted.hasTurnedBack()]).toEqual([undefined, true])
    const returned = new URL(back(/state=(\w+)/.exec(asked)![1]!))
    // WeChat's document has kept what stood there, and loaded itself anew without it.
    if (service === 'weixin') {
      sessionStorage.setItem('corvex:returned', returned.search)
      returned.search = ''
    }
    const after = await start(agent, returned.href)
    expect([after.returnedCode(), after.hasTurnedBack()]).toEqual([account.code, false])
    expect(await after.authorise(service)).toEqual(account)
    expect(after.returnedCode()).toBeUndefined()
  },
)

test('with a real server people come in with the account that their browser knows, or with none', async () => {
  vi.stubEnv('VITE_APPURL', 'https://api')
  expect((await start('MicroMessenger/8.0', 'http://app/')).services).toEqual(['weixin'])
  const { authorise, services } = await start('Chrome', 'http://app/')
  expect(services).toEqual([])
  expect(await authorise('weixin')).toBeUndefined()
  const { notify } = await import('./feedback')
  expect(notify).toHaveBeenCalledWith('请在微信中打开')
  vi.unstubAllEnvs()
})
