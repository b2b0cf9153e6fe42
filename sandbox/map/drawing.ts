import { font, svg } from '../pictures'
import { cities } from '../world/site/regions'
import { flatten, isPark, nameOf, placeOf, type Way } from './streets'

/** A part of the map: its upper left corner in px of this zoom, and its size. */
interface Part {
  x: number
  y: number
  width: number
  height: number
  zoom: number
}

/** Of small streets so close that one saw nothing else, only each second is drawn, each fourth, … */
const closest = 26

const round = (length: number) => Math.round(length * 10) / 10

const numbers = (from: number, to: number, step = 1) =>
  Array.from({ length: Math.max(0, Math.floor((to - from) / step) + 1) }, (_, index) => from + index * step)

/** Px from one small street to the next. */
const stepAt = (zoom: number) => 2 ** (zoom + 8 - 17)

function drawMap({ x, y, width, height, zoom }: Part) {
  const step = stepAt(zoom)
  const every = 2 ** Math.max(0, Math.ceil(Math.log2(closest / step)))

  const streetsOf = (way: Way) => {
    const [from, length] = way === 'x' ? [x, width] : [y, height]
    const first = (Math.floor(from / step / every) - 1) * every
    return numbers(first, (from + length) / step + every, every).map(street => ({
      street,
      way,
      at: round(placeOf(street, way) * step - from),
      wide: street % (every * 4) === 0 ? 9 : 5,
    }))
  }
  type Street = ReturnType<typeof streetsOf>[number]
  const line = ({ way, at }: Street) => (way === 'x' ? `M${at} 0V${height}` : `M0 ${at}H${width}`)
  const lines = (streets: Street[], more: number) =>
    [5, 9].map(
      wide =>
        `<path stroke-width="${wide + more}" d="${streets.flatMap(street => (street.wide === wide ? line(street) : [])).join('')}"/>`,
    )

  /** Each street is named again and again along its way. */
  const label = ({ street, way, at }: Street) => {
    const [from, length] = way === 'x' ? [y, height] : [x, width]
    const pause = 340
    const shift = (street % 5) * 60
    return numbers(Math.floor((from - shift) / pause) * pause + shift, from + length + pause, pause).map(
      place => {
        const [left, top] = way === 'x' ? [at, round(place - from)] : [round(place - from), at + 4]
        return `<text x="${left}" y="${top}"${way === 'x' ? ' writing-mode="tb"' : ''}>${nameOf(street, way)}</text>`
      },
    )
  }

  const across = streetsOf('x')
  const along = streetsOf('y')
  const streets = [...across, ...along]
  const parks = across.flatMap((left, column) =>
    along.flatMap((top, row) => {
      const [right, bottom] = [across[column + 1], along[row + 1]]
      return right && bottom && isPark(left.street, top.street)
        ? `<rect x="${left.at}" y="${top.at}" width="${round(right.at - left.at)}" height="${round(bottom.at - top.at)}"/>`
        : []
    }),
  )
  const labels = cities.flatMap(city => {
    const flat = flatten(city)
    const [left, top] = [round(flat.x * step - x), round(flat.y * step - y)]
    const isNear = left > -80 && left < width + 80 && top > -20 && top < height + 20
    return isNear ? `<text x="${left}" y="${top}">${city.name}</text>` : []
  })
  const names = zoom >= 15 ? streets.flatMap(label).join('') : ''
  return `<rect width="${width}" height="${height}" fill="#f4f1ea"/>
<g fill="#d5ecc8">${parks.join('')}</g>
<g fill="none" stroke="#dfd8ca">${lines(streets, 2).join('')}</g>
<g fill="none" stroke="#fff">${lines(streets, 0).join('')}</g>
<g font-family="${font}" text-anchor="middle" paint-order="stroke" stroke="#fff" stroke-width="3" fill="#8a7f70" font-size="11">${names}</g>
<g font-family="${font}" text-anchor="middle" paint-order="stroke" stroke="#fff" stroke-width="4" fill="#5b5348" font-size="15" font-weight="600">${zoom < 14 ? labels.join('') : ''}</g>`
}

/** A square of the map, as map views put it together. */
export const tile = (zoom: number, column: number, row: number) =>
  svg(256, 256, drawMap({ x: column * 256, y: row * 256, width: 256, height: 256, zoom }))

export const pin = 'M0 0C-3-9-12-13-12-23a12 12 0 0 1 24 0C12-13 3-9 0 0z'

/** A picture of the surroundings of a point, with a pin on it. */
export function pictureOf(point: { lng: number; lat: number }, zoom: number, width: number, height: number) {
  const { x, y } = flatten(point)
  const [left, top] = [x * stepAt(zoom) - width / 2, y * stepAt(zoom) - height / 2]
  const mark = `<g transform="translate(${width / 2} ${height / 2})"><path d="${pin}" fill="#fa2c19" stroke="#fff" stroke-width="1.5"/><circle cy="-23" r="4.5" fill="#fff"/></g>`
  return svg(width, height, drawMap({ x: left, y: top, width, height, zoom }) + mark)
}
