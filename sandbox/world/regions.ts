/*
 * Shapes the app's own region table into two answers: a tree of provinces, cities and areas, and a
 * flat city list grouped by first letter. Both are built once, on import.
 */
import type { AreaProvince, CityRow } from '../../src/api/common'
import { regions } from '../../src/static/regions'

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

const cities = regions.flatMap(province => province.child)

/**
 * Letters are sorted; cities under one letter keep the table's order.
 */
export const citiesByLetter = [...new Set(cities.map(city => city.first))].sort().map(letter => ({
  letter,
  list: cities
    .filter(city => city.first === letter)
    .map(({ id, name, lng, lat }): CityRow => ({ id, name, lng, lat })),
}))
