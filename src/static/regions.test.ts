import { expect, test } from 'vitest'
import { regions, type Region } from './regions'

const all = (list: Region[]): Region[] => list.flatMap(region => [region, ...all(region.child)])
const named = (name: string) => all(regions).find(region => region.name === name)

test('ids that stores and addresses already hold stay as they are', () => {
  const fixed = { 北京: 1, 北京市: 2, 东城区: 3, 天津: 19, 河北省: 37, 山西省: 220, 内蒙古自治区: 351 }
  const later = { 辽宁省: 466, 吉林省: 585, 黑龙江省: 655, 上海: 801, 江苏省: 820, 浙江省: 921 }
  for (const [name, id] of Object.entries({ ...fixed, ...later })) expect(named(name)).toMatchObject({ id })
})

test('every region has an id of its own and hangs on the one above it', () => {
  const nodes = all(regions)
  expect(new Set(nodes.map(node => node.id)).size).toBe(nodes.length)
  for (const node of nodes) for (const child of node.child) expect(child.pid).toBe(node.id)
  expect(nodes.filter(node => !/^[\u4e00-\u9fff]{2,}$/.test(node.name))).toEqual([])
  expect(
    regions.flatMap(province => province.child).filter(city => !(city.lng > 70 && city.lat > 3)),
  ).toEqual([])
})
