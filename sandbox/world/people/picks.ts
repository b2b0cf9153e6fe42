import type { World } from '..'
import type { Point } from '../../../src/api/stores'

/** The place that somebody has shown on the map, until a form has taken it. */
export interface PickedPlace extends Point {
  user: number
  address: string
}

export const pickedPlace = (world: World, user: number) => world.picks.find(pick => pick.user === user)

export function dropPick(world: World, user: number) {
  world.picks = world.picks.filter(pick => pick.user !== user)
}

export function pickPlace(world: World, place: PickedPlace) {
  dropPick(world, place.user)
  world.picks.push(place)
}
