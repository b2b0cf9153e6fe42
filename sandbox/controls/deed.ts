import type { World } from '../world'

/** A deed, the values of its fields when nothing is given for them, and what it does. */
export const deed = <Fields extends object>(
  title: string,
  fields: Fields,
  act: (world: World, fields: Fields) => unknown,
) => ({ title, fields, act: act as (world: World, fields: object) => unknown })
