import type { World } from '../..'
import { day, now } from '../../clock'
import { demo } from '../../people/demo'
import type { Follow } from '../follows'
import { numberOf } from '../profiles'

/** Whom people follow, the latest first: of the member, three shops and some friends. */
const following: [user: number, others: number[]][] = [
  [demo.member, [3, 16, 22, 19, 20, demo.friend]],
  [demo.merchant, [demo.member, 19]],
  [demo.friend, [demo.member, 20]],
  [13, [demo.member]],
  [18, [demo.member, 29]],
  [24, [demo.member, demo.friend]],
]

export const seedFollows = (world: World): Follow[] =>
  following.flatMap(([user, others]) =>
    others.map((other, index) => ({
      user,
      user_no: numberOf(world, other),
      createtime: now(world) - (index + 1) * 9 * day,
    })),
  )
