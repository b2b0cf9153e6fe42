import type { AreaProvince, CityRow } from '../../../src/api/common'
import type { CodedRegion } from '../../../src/api/registration'
import type { Point, StoreCity } from '../../../src/api/stores'
import { type Region, regions } from '../../../src/static/regions'

// The server knows the same regions by the same ids as the app.

export const areaTree: AreaProvince[] = regions.map(({ id, name, child }) => ({
  id,
  name,
  city: child.map(({ id, pid, name, child }) => ({
    id,
    pid,
    name,
    ...(child.length && { area: child.map(({ id, pid, name }) => ({ id, pid, name })) }),
  })),
}))

/** Whoever checks papers has codes of their own for them. */
const coded = ({ id, name, child }: Region): CodedRegion => ({
  code: String(100_000 + id),
  name,
  ...(child.length && { child: child.map(coded) }),
})
export const codedRegions = regions.map(coded)

/** The number of the region that a code stands for. */
export const regionOf = (code?: string) => Number(code) - 100_000

export const cities = regions.flatMap(province => province.child)

const rowOf = ({ id, name, lng, lat }: CityRow): CityRow => ({ id, name, lng, lat })

export const citiesByLetter = [...new Set(cities.map(city => city.first))].sort().map(letter => ({
  letter,
  list: cities.filter(city => city.first === letter).map(rowOf),
}))

export const hotCities = ['郑州', '洛阳', '北京', '上海', '广州', '深圳', '杭州', '成都'].flatMap(start =>
  cities.filter(({ name }) => name.startsWith(start)).map(rowOf),
)

export const citiesLike = (text: string) => cities.filter(({ name }) => name.includes(text)).map(rowOf)

export const cityById = (id: number) => cities.find(city => city.id === id)

/** A region below those that it lies in, from the province on. */
export function pathTo(id: number, within: Region[] = regions): Region[] {
  for (const region of within) {
    const below = region.id === id ? [] : pathTo(id, region.child)
    if (region.id === id || below.length) return [region, ...below]
  }
  return []
}

/** Metres between two points; near enough within a country. */
export function distance(a: Point, b: Point) {
  const north = (a.lat - b.lat) * 111_200
  const east = (a.lng - b.lng) * 111_200 * Math.cos((a.lat * Math.PI) / 180)
  return Math.round(Math.hypot(north, east))
}

/** The city that a point lies in, or nearest to. */
export function cityAt(point: Point): StoreCity {
  const city = cities.reduce((best, city) => (distance(point, city) < distance(point, best) ? city : best))
  const { id, name, lng, lat } = city
  return { id, name, lng, lat, province: regions.find(province => province.id === city.pid)!.name }
}
