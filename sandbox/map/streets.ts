import type { Point } from '../../src/api/stores'
import { cityAt } from '../world/site/regions'

// The whole country is covered by a net of straight streets. Lengths are those of the flat map on which the world is a
// square; a step is the distance from one small street to the next.

const steps = 2 ** 17

/** Where a point lies on the flat map, in steps from its upper left corner. */
export function flatten({ lng, lat }: Point) {
  const sine = Math.sin((lat * Math.PI) / 180)
  return {
    x: (lng / 360 + 0.5) * steps,
    y: (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * steps,
  }
}

/** Always the same for the same number, from 0 to 1. */
const chance = (number: number) => {
  const mixed = Math.imul(number ^ (number >>> 13), 0x5bd1e995)
  return ((mixed ^ (mixed >>> 15)) >>> 0) / 2 ** 32
}

/** A street runs from north to south or from west to east. */
export type Way = 'x' | 'y'

/** Where a street lies: not all blocks are equally wide. */
export const placeOf = (street: number, way: Way) => street + chance(street * 2 + Number(way === 'y')) * 0.5

const names =
  `文化 东风 花园 银杏 黄河 商鼎 农业 建设 紫荆 中原 桃源 经纬 玉兰 淮河 嵩山 友爱 航海 政通 学府 金水 长江 梧桐
  康平 祥云 青年 和平 锦绣 丰产 明月 红旗 春晓 健康 兴隆 伏牛 纬一 顺河 翠竹 平安 映山 福元`.split(/\s+/)

export const nameOf = (street: number, way: Way) =>
  names[Math.floor(chance(street * 2 + 77 + Number(way === 'y')) * names.length)]! +
  (street % 8 === 0 ? '大道' : way === 'x' ? '路' : '街')

export const isPark = (x: number, y: number) => chance(x * 7919 + y) < 0.07

/** What an envelope to this place would say. */
export function addressAt(point: Point) {
  const { province, name } = cityAt(point)
  const { x, y } = flatten(point)
  const offset = (at: number, way: Way) => {
    const near = [-1, 0, 1].map(step => Math.floor(at) + step)
    const far = (street: number) => Math.abs(placeOf(street, way) - at)
    const street = near.reduce((best, street) => (far(street) < far(best) ? street : best))
    return { street, way, far: far(street) }
  }
  const [across, along] = [offset(x, 'x'), offset(y, 'y')]
  const nearest = across.far < along.far ? across : along
  const number = 1 + (Math.floor((nearest.way === 'x' ? y : x) * 40) % 400)
  const city = name.startsWith(province) ? name : province + name
  return `${city}${nameOf(nearest.street, nearest.way)}${number}号`
}
