/*
 * Joins and leaves one group from several tabs: the second join and second leave of tab a change
 * nothing, and only b's leaving ends the membership.
 */
import { expect, test } from 'vitest'
import { groupsWith, joinGroup, leaveGroup } from './connections'
import { seedWorld } from './world'

test('a login is in a group as long as one of its tabs is', () => {
  const world = seedWorld()
  for (const tab of ['a', 'b', 'a']) joinGroup(world, 'token', tab, '8803')
  for (const tab of ['a', 'a']) leaveGroup(world, 'token', tab, '8803')
  expect(groupsWith(world, 'token')).toEqual(['8803'])
  leaveGroup(world, 'token', 'b', '8803')
  expect(groupsWith(world, 'token')).toEqual([])
})
