import { expect, test } from 'vitest'
import { mapApps } from './directions'

test.each([
  { apple: false, schemes: ['amapuri:', 'baidumap:', 'qqmap:'] },
  { apple: true, schemes: ['iosamap:', 'baidumap:', 'qqmap:'] },
])('an address reaches map apps whole, whatever it holds (apple: $apple)', ({ apple, schemes }) => {
  const address = '商务内环路16号 A&B座#2'
  const links = mapApps({ lat: 34.75, lng: 113.77, address }, apple).map(({ link }) => new URL(link))
  expect(links.map(({ protocol }) => protocol)).toEqual(schemes)
  const [amap, baidu, tencent] = links.map(({ searchParams }) => Object.fromEntries(searchParams))
  expect(amap).toMatchObject({ dlat: '34.75', dlon: '113.77', dname: address })
  expect(baidu).toMatchObject({ destination: `name:${address}|latlng:34.75,113.77`, mode: 'driving' })
  expect(tencent).toMatchObject({ to: address, tocoord: '34.75,113.77' })
})
