import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { Outcome } from '../../outcome'
import { balance } from '../money/ledger'
import { openPacket, wrap } from '../packets/links'
import { demo } from '../people/demo'
import { leave } from '../people/leaving'
import { join, personById } from '../people/people'
import { inviterOf } from '../people/relations'
import { gains, grab } from './packets'

let world: World
beforeEach(() => {
  world = seedWorld()
})

const person = (id: number) => personById(world, id)!
const packetOf = (id: number) => person(id).linkCodes.packet
const refusal = (act: () => unknown) => {
  try {
    act()
  } catch (outcome) {
    return (outcome as Outcome).msg
  }
}

test('a friend gets a part of a packet once in each campaign, its owner as much, and is a partner from then on', () => {
  const friend = join(world, '13900001234')
  const code = packetOf(demo.member)
  const { amount } = grab(world, '/bargain', friend, code)
  expect(balance(world, friend.id, 'money')).toBe(Number(amount).toFixed(2))
  expect(
    gains(world, '/bargain', code)
      .slice(-2)
      .map(({ user, amount }) => [user, amount]),
  ).toEqual([
    [friend.id, amount],
    [demo.member, amount],
  ])
  expect([inviterOf(world, friend.id)?.id, friend.level_id]).toEqual([demo.member, 2])
  expect(refusal(() => grab(world, '/bargain', friend, code))).toContain('已抢过')
  expect(grab(world, '/bargain_goods', friend, code).amount).toBe(amount)
  expect(balance(world, friend.id, 'money')).toBe((Number(amount) * 2).toFixed(2))
})

test('nobody changes sides by opening a packet', () => {
  const friend = person(demo.friend)
  grab(world, '/bargain', friend, packetOf(demo.merchant))
  expect(inviterOf(world, friend.id)?.id).toBe(demo.member)
  // The merchant has brought the member along.
  grab(world, '/bargain', person(demo.merchant), packetOf(demo.member))
  expect(inviterOf(world, demo.merchant)).toBeUndefined()
})

test('only members and those who have opened one of their orders have a packet to share', () => {
  const friend = person(demo.friend)
  const { code } = wrap(world, '')
  for (const nothing of [packetOf(demo.friend), code, 'fu2026', ''])
    expect(refusal(() => grab(world, '/bargain', person(demo.newcomer), nothing))).toContain('不存在')
  openPacket(world, friend.id, code, true)
  expect(refusal(() => grab(world, '/bargain_goods', friend, code))).toContain('自己的红包')
  expect(Number(grab(world, '/bargain_goods', person(demo.newcomer), code).amount)).toBeGreaterThan(0)
  world.orders = []
  leave(world, friend)
  expect(refusal(() => grab(world, '/bargain_goods', person(demo.member), code))).toContain('不存在')
})
