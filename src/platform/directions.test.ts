import { expect, test, vi } from 'vitest'
import { mapApps } from './directions'

vi.mock('./feedback', async actual => ({
  ...(await actual<object>()),
  choose: async () => 2,
  whileLoading: (_: string, work: Promise<unknown>) => work,
}))
const openLocation = vi.hoisted(() => vi.fn())
vi.mock('./wechat', () => ({ openBridge: async () => ({ openLocation }) }))

test.each([
  { apple: false, schemes: ['amapuri:', 'baidumap:', 'qqmap:'] },
  { apple: true, schemes: ['iosamap:', 'baidumap:', 'qqmap:'] },
])('an address reaches map apps whole, whatever it holds (apple: $apple)', ({ apple, schemes }) => {
  const address = '商务内环路16号 A&B座#2'
  const from = apple ? { lat: 34.7, lng: 113.6 } : undefined
  const links = mapApps({ lat: 34.75, lng: 113.77, address, from }, apple).map(({ link }) => new URL(link))
  expect(links.map(({ protocol }) => protocol)).toEqual(schemes)
  const [amap, baidu, tencent] = links.map(({ searchParams }) => Object.fromEntries(searchParams))
  expect(amap).toMatchObject({ dlat: '34.75', dlon: '113.77', dname: address })
  expect(baidu!.origin).toBe(apple ? '34.7,113.6' : '')
  expect(baidu).toMatchObject({ destination: `name:${address}|latlng:34.75,113.77`, mode: 'driving' })
  expect(tencent).toMatchObject({ to: address, tocoord: '34.75,113.77' })
})

test.each(['MicroMessenger/8.0', 'AlipayClient/10.5'])(
  '%s shows the way on its own map, or on the web site of the chosen one',
  async userAgent => {
    vi.resetModules()
    vi.stubGlobal('navigator', { userAgent })
    vi.stubGlobal('location', { origin: 'http://app', assign: vi.fn() })
    let refuses = false
    openLocation.mockImplementation(({ success, fail }) => (refuses ? fail : success)())
    const asked = vi.fn((_name: string, _place: object, done: (answer: object) => void) =>
      done(refuses ? { error: '4' } : {}),
    )
    vi.stubGlobal('AlipayJSBridge', { call: asked })
    const { showDirections } = await import('./directions')
    const place = { lat: 34.75, lng: 113.77, address: '商务内环路16号' }

    await showDirections(place)
    const spot = { latitude: 34.75, longitude: 113.77, name: place.address }
    const told = userAgent.startsWith('Micro') ? openLocation.mock.lastCall![0] : asked.mock.lastCall![1]
    expect(told).toMatchObject(spot)
    expect(location.assign).not.toHaveBeenCalled()

    refuses = true
    await showDirections(place)
    expect(location.assign).toHaveBeenCalledWith(expect.stringContaining('https://apis.map.qq.com/'))
  },
)
