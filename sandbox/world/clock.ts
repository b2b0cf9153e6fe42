import type { World } from '.'

export interface Clock {
  /** Seconds by which this world is ahead of ours. */
  ahead: number
  /** The last number given out by `nextId`. */
  lastId: number
}

export const seedClock = (): Clock => ({ ahead: 0, lastId: 100_000 })

export const day = 86_400

/** Unix seconds. */
export const now = (world: World) => Math.floor(Date.now() / 1000) + world.clock.ahead

export const passTime = (world: World, seconds: number) => {
  world.clock.ahead += seconds
}

/** A number for a new record. All count together, so that none means two things. */
export const nextId = (world: World) => ++world.clock.lastId

/** A time as the server writes it: in China, wherever it runs. Nothing for 0. */
export const timeText = (seconds = 0) =>
  seconds ? new Date((seconds + 8 * 3600) * 1000).toISOString().slice(0, 19).replace('T', ' ') : ''

/** The day of a time in China, such as 2024-03-05. */
export const dateText = (seconds: number) => timeText(seconds).slice(0, 10)

/** When today began. */
export const midnight = (world: World) => Date.parse(`${dateText(now(world))}T00:00:00+08:00`) / 1000

/** Picks out what is of today: `sales.filter(isToday(world))`. */
export const isToday = (world: World) => {
  const today = dateText(now(world))
  return ({ createtime }: { createtime: number }) => dateText(createtime) === today
}
