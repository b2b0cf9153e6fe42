import { expect, test, vi } from 'vitest'
import type { CityRow } from '@/api/common'
import * as request from '@/platform/request'
import { storage } from '@/platform/storage'
import { useCity } from './city'

vi.mock('@/platform/page', async original => ({ ...(await original<object>()), useOnTop: () => () => true }))

const city = (name: string) => ({ id: name.length, name, lng: 1, lat: 1 }) as CityRow

test.each([
  { known: undefined, picked: undefined, shown: '郑州市' },
  { known: '三门峡市', picked: undefined, shown: '郑州市' },
  { known: undefined, picked: '三门峡市', shown: '三门峡市' },
])('a phone finds itself late: last $known, then picked $picked', async ({ known, picked, shown }) => {
  storage.remove('addressTuanDian')
  if (known) storage.set('addressTuanDian', city(known))
  let arrive: PositionCallback | undefined
  const getCurrentPosition = vi
    .fn()
    .mockImplementationOnce((_, fail: PositionErrorCallback) =>
      fail({ code: 3, PERMISSION_DENIED: 1 } as GeolocationPositionError),
    )
    .mockImplementationOnce((found: PositionCallback) => (arrive = found))
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition }, userAgent: '' })
  vi.spyOn(request, 'call').mockImplementation((async (endpoint: string, send: { lat?: number }) => {
    const name = send.lat === 34 ? '郑州市' : '三门峡市'
    const location = { lat: send.lat, lng: 1 }
    if (endpoint.endsWith('getAddressByBaidu'))
      return { code: 1, data: { location, addressComponent: { city: name } } }
    const isHere = (send as { location?: string }).location?.startsWith('34')
    return { code: 1, data: city(isHere ? '郑州市' : '三门峡市') }
  }) as never)

  const { city: found, lost, find, pick } = useCity({ renew: async () => {}, restart: async () => {} })
  await find()
  expect([found.value?.name, lost.value]).toEqual([known, !known])
  if (picked) await pick(city(picked))
  arrive!({ coords: { latitude: 34, longitude: 113 } } as GeolocationPosition)
  await vi.waitFor(() => expect(found.value?.name).toBe(shown))
  // Nothing comes after that.
  await new Promise(done => setTimeout(done, 20))
  expect([found.value?.name, lost.value]).toEqual([shown, false])
})
