/*
 * Makes up who follows whom, as pairs of a person's id and a profile number. The written list
 * comes first; shops that nobody in it follows then get followers from the crowd by a rule on ids.
 */
import type { World } from '../..'
import { day, now } from '../../clock'
import { crowd, demo } from '../../people/demo'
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

export function seedFollows(world: World): Follow[] {
  // Times go back nine days a place: index 0 is 9 days ago, index 5 is 54. Within one person's
  // written list the order is thus latest first.
  const follow = (user: number, user_no: string, index: number) => ({
    ...{ user, user_no },
    createtime: now(world) - (index + 1) * 9 * day,
  })
  const friends = following.flatMap(([user, others]) =>
    others.map((other, index) => follow(user, numberOf(world, other), index)),
  )
  // Every other shop has its regulars.
  const regulars = world.shops
    .filter(({ user_no }) => !friends.some(follow => follow.user_no === user_no))
    .flatMap(({ id, user_no }) =>
      crowd(world)
        .filter(person => (person.id + id) % 7 === 0 && numberOf(world, person.id) !== user_no)
        .map((person, index) => follow(person.id, user_no, index)),
    )
  // Shop 5 is followed by those of the crowd with ids such as 9 or 16, as 9 + 5 and 16 + 5 divide
  // by 7; its own keeper is left out.
  return [...friends, ...regulars]
}
