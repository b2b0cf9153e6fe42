import type { ServerResponse } from 'node:http'
import { regions } from '../../src/static/regions'
import { reply } from '../http'

const kinds = ['小区', '大厦', '广场', '花园', '地铁站']

/** Stands in for the map service that completes addresses: wherever one looks, there are such places. */
export function serveTips(query: URLSearchParams, response: ServerResponse) {
  const city = regions.flatMap(({ child }) => child).find(({ name }) => name === query.get('city'))
  const words = query.get('keywords') ?? ''
  const district = city?.child.find(({ name }) => words.startsWith(name))?.name ?? ''
  const name = words.slice(district.length).replace(/[\d\s].*/, '')
  const tips = kinds.map((kind, index) => ({
    name: name + kind,
    district: `${city?.name ?? ''}${district}`,
    address: `${name.replace(/路$/, '')}路${28 + index * 60}号`,
  }))
  reply(response, 200, query.get('key') ? { status: '1', tips } : { status: '0', tips: [] })
}
