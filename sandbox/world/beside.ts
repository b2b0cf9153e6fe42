import type { World } from '.'

/** Keeps something for every world that doesn't belong into it: sockets, switches, what was just sent. */
export function beside<T>(make: () => T) {
  const known = new WeakMap<World, T>()
  return (world: World) => {
    const found = known.get(world) ?? make()
    known.set(world, found)
    return found
  }
}
