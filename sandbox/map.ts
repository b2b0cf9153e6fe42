import type { IncomingMessage, ServerResponse } from 'node:http'
import { regions } from '../src/static/regions'
import { reply } from './http'

const kinds = ['小区', '大厦', '广场', '花园', '地铁站']

/** Stands in for the map service that completes addresses: wherever one looks, there are such places. */
export async function serveMap(request: IncomingMessage, response: ServerResponse) {
  const { searchParams } = new URL(request.url ?? '', 'http://sandbox')
  const city = regions.flatMap(({ child }) => child).find(({ name }) => name === searchParams.get('city'))
  const words = searchParams.get('keywords') ?? ''
  const district = city?.child.find(({ name }) => words.startsWith(name))?.name ?? ''
  const name = words.slice(district.length).replace(/[\d\s].*/, '')
  const tips = kinds.map((kind, index) => ({
    name: name + kind,
    district: `${city?.name ?? ''}${district}`,
    address: `${name.replace(/路$/, '')}路${28 + index * 60}号`,
  }))
  reply(response, 200, searchParams.get('key') ? { status: '1', tips } : { status: '0', tips: [] })
}
