import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { day, midnight, now, passTime } from '../clock'
import { sumOf } from '../money/sums'
import { demo } from '../people/demo'
import { catchUp } from '../routines'
import { sell, storeOf, take } from './sales'
import { shares } from './shares'

const world = seedWorld()

test('a sale earns its store a dividend and a part of the rent, paid out in vouchers midnight by midnight', () => {
  // Ten minutes after a midnight that everything so far has been paid out at.
  passTime(world, midnight(world) + 12 * day + 600 - now(world))
  catchUp(world)
  take(world, sell(world, demo.friend, storeOf(world, 4), { attempt: 'a', money: '100', way: 'wechat' }))
  const newest = () => (['dividend', 'rent'] as const).map(scheme => shares(world, demo.merchant, scheme)[0]!)

  const states = Array.from({ length: 7 }, () => {
    catchUp(world)
    const [dividend, rent] = newest()
    const state = [dividend!.state, ...[dividend!, rent!].map(({ releases }) => Number(sumOf(releases)))]
    passTime(world, day)
    return state
  })
  expect(states).toEqual([
    ['new', 0, 0],
    ['running', 1, 0.68],
    ['running', 1.5, 1.02],
    ['running', 2, 1.36],
    ['running', 2.5, 1.7],
    ['over', 3, 2],
    ['over', 3, 2],
  ])
  const [dividend, rent] = newest()
  const entry = { user: demo.merchant, account: 'green_point' }
  for (const release of [...dividend!.releases, ...rent!.releases]) expect(release).toMatchObject(entry)
  expect(dividend!.id).not.toBe(rent!.id)
})
