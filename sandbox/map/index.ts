import type { IncomingMessage, ServerResponse } from 'node:http'
import { createRequire } from 'node:module'
import type { Point } from '../../src/api/stores'
import { serveFile } from '../files'
import { reply, sendText } from '../http'
import { number } from '../question'
import { pictureOf, tile } from './drawing'
import { addressAt } from './streets'
import { serveTips } from './tips'

/** A number out of an address, kept within what can be drawn. */
const within = (text: string | null | undefined, least: number, most: number) =>
  Math.min(most, Math.max(least, number(text ?? '')))

/** Longitude, comma, latitude. */
export function readPoint(text: string | null): Point {
  const [lng, lat] = (text ?? '').split(',')
  return { lng: within(lng, -180, 180), lat: within(lat, -85, 85) }
}

const sendPicture = (response: ServerResponse, picture: string) =>
  sendText(response, 200, picture, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=604800',
  })

const fileOf = (name: string) => createRequire(import.meta.url).resolve(`leaflet/dist/${name}`)

/** Stands in for the map services: pictures, addresses, and what completes them. */
export async function serveMap(request: IncomingMessage, response: ServerResponse) {
  const { pathname, searchParams: query } = new URL(request.url ?? '', 'http://sandbox')
  const [, , service, ...place] = pathname.split('/')
  const size = (name: string) => Math.round(within(query.get(name), 50, 1024))
  switch (service) {
    case 'tile': {
      const [zoom = 0, column = 0, row = 0] = place.map(text => Math.round(within(text, 0, 2 ** 18)))
      return sendPicture(response, tile(Math.min(18, zoom), column, row))
    }
    case 'staticimage': {
      const zoom = Math.round(within(query.get('zoom'), 8, 18))
      return sendPicture(
        response,
        pictureOf(readPoint(query.get('center')), zoom, size('width'), size('height')),
      )
    }
    case 'address':
      return reply(response, 200, { address: addressAt(readPoint(query.get('at'))) })
    case 'leaflet.js':
      return void (await serveFile(fileOf(service), 'text/javascript', request, response))
    case 'leaflet.css':
      return void (await serveFile(fileOf(service), 'text/css', request, response))
    default:
      return serveTips(query, response)
  }
}
