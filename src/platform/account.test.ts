import { beforeEach, expect, test, vi } from 'vitest'
import html from '../../index.html?raw'
import type { User } from './keptRecords'

vi.mock('./feedback', async actual => ({ ...(await actual<object>()), notify: vi.fn() }))
vi.mock('./wait', async actual => ({ ...(await actual<object>()), wait: async () => {} }))

const [, script = ''] = /<script>(.*?)<\/script>/s.exec(html)!
const leave = vi.spyOn(location, 'replace').mockImplementation(() => {})

/** Loads the document at an address, and again where that leads it elsewhere at once. */
async function load(userAgent: string, address: string) {
  vi.resetModules()
  vi.stubEnv('VITE_APPID', 'wx1')
  vi.stubEnv('VITE_ALIPAYID', 'ali1')
  vi.stubGlobal('navigator', { userAgent })
  leave.mockClear()
  history.replaceState(null, '', address)
  new Function(script)()
  if (leave.mock.lastCall) history.replaceState(null, '', leave.mock.lastCall[0])
  const { trail } = await import('./trail')
  const { storage } = await import('./storage')
  const pages = trail([], { back() {}, open() {}, covered: () => false }).remembered()
  return { pages, storage, ...(await import('./account')) }
}

beforeEach(() => {
  sessionStorage.clear()
  // Whoever has sent the link.
  localStorage.setItem('invite_code', JSON.stringify('800004'))
})

const urls = ['/pages/cart', '/pages/user/money/pay?token=secret']

test.each([
  [
    'MicroMessenger/8.0',
    'weixin',
    'https://open.weixin.qq.com/connect/oauth2/authorize?appid=wx1&',
    'code',
    'h5_weixin',
  ],
  [
    'AlipayClient/10.5',
    'alipay',
    'https://openauth.alipay.com/oauth2/publicAppAuthorize.htm?app_id=ali1&',
    'auth_code',
    'h5_alipay',
  ],
] as const)(
  '%s asks on a page of its own, and comes back to where people were, with a code that counts once',
  async (agent, service, page, name, platform) => {
    const before = await load(agent, `/#${urls[1]}`)
    expect(before.services).toEqual([service])
    history.replaceState({ at: 1, urls, owners: [undefined, undefined] }, '')
    expect(await before.authorise(service, 'payment')).toBeUndefined()
    const asked = new URL(leave.mock.lastCall![0] as string)
    expect(asked.href).toContain(page)
    expect(asked.searchParams.get('redirect_uri')).toBe(`${location.origin}/`)
    const state = asked.searchParams.get('state')

    const planted = await load(agent, `/?${name}=stranger&state=planted#${urls[1]}`)
    expect(planted.returnedCode('payment')).toBeUndefined()
    expect(planted.hasTurnedBack('payment')).toBe(true)

    const after = await load(agent, `/?${name}=c%2F1&state=${state}`)
    expect(after.pages).toEqual(urls)
    expect(location.search).toBe('')
    // Not for whoever has come in meanwhile, nor for anything else.
    after.storage.set('corvex:user', { id: 2 } as User)
    expect(after.returnedCode('payment')).toBeUndefined()
    after.storage.remove('corvex:user')
    expect([after.returnedCode('login'), after.hasTurnedBack('login')]).toEqual([undefined, false])
    expect([after.returnedCode('payment'), after.hasTurnedBack('payment')]).toEqual(['c/1', false])
    const account = { platform, code: 'c/1', invite_code: '800004' }
    expect(await after.authorise(service, 'payment')).toEqual(account)
    expect(after.returnedCode('payment')).toBeUndefined()
  },
)

test('with a real server people come in with the account that their browser knows, or with none', async () => {
  vi.stubEnv('VITE_APPURL', 'https://api')
  expect((await load('MicroMessenger/8.0', '/')).services).toEqual(['weixin'])
  const { authorise, services } = await load('Chrome', '/')
  expect(services).toEqual([])
  expect(await authorise('weixin', 'login')).toBeUndefined()
  const { notify } = await import('./feedback')
  expect(notify).toHaveBeenCalledWith('请在微信中打开')
  vi.unstubAllEnvs()
})

const deny = () => {
  throw new Error('denied')
}

test.each([
  ['looked at', { get: deny }],
  ['written', { value: Object.create(sessionStorage, { setItem: { value: deny } }) }],
])(
  'a phone on which nothing can be %s gets to its page, and is led nowhere to come back unknown',
  async (_, storage) => {
    vi.stubEnv('VITE_APPURL', 'https://api')
    const kept = Object.getOwnPropertyDescriptor(window, 'sessionStorage')!
    Object.defineProperty(window, 'sessionStorage', { ...storage, configurable: true })
    const address = '/?from=singlemessage&shopId=1#/pages/cart'
    const { pages, services, authorise } = await load('MicroMessenger/8.0', address)
    await authorise('weixin', 'entrance')
    Object.defineProperty(window, 'sessionStorage', kept)
    vi.unstubAllEnvs()
    expect(pages).toEqual(['/pages/cart?shopId=1'])
    expect(services).toEqual([])
    expect((await import('./feedback')).notify).toHaveBeenCalledWith(expect.stringContaining('无法保存数据'))
  },
)
