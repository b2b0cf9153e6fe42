import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { passTime } from '../clock'
import { goodsById } from '../goods/goods'
import { goodsCard } from '../goods/showcase'
import { balance } from '../money/ledger'
import { askPayment, receive } from '../orders/payments'
import { demo } from '../people/demo'
import { admit, end, liveRecord, roomById } from './lives'
import { give, orderCoins, ranking, tipsFor } from './tips'

test('coins come with the money, and a gift turns them into money of the shop’s owner', () => {
  const world = seedWorld()
  const room = roomById(world, 1)
  const money = () => Number(balance(world, demo.merchant, 'money'))
  const before = { money: money(), tips: tipsFor(world, 4).length }
  const { pay_no } = askPayment(world, [orderCoins(world, demo.member, 100)], 'wechat')
  expect(() => give(world, room, demo.member, 1, 1)).toThrow(expect.objectContaining({ msg: 'Dov币不足' }))
  receive(world, pay_no)
  give(world, room, demo.member, 6, 3)
  expect(Number(balance(world, demo.member, 'coins'))).toBe(1000 - 3 * 299)
  expect(money()).toBeCloseTo(before.money + 89.7)
  expect(tipsFor(world, 4)).toHaveLength(before.tips + 1)
  expect(ranking(world, 1)[0]).toMatchObject({ anchor_name: '林小满', total_gold: 897 })
  for (const quantity of [0, -1, 1.5, 100, '2']) {
    expect(() => give(world, room, demo.member, 1, quantity as number)).toThrow()
  }
})

test.each([undefined, '', 0, -5, 1.5, 50_001, '9'.repeat(20), 'abc'])('%s yuan buy no coins', amount => {
  expect(() => orderCoins(seedWorld(), demo.member, amount)).toThrow(expect.objectContaining({ code: 0 }))
})

test('goods are live as long as a room on air shows them, and its recording takes a while', () => {
  const world = seedWorld()
  const room = roomById(world, 1)
  const isLive = () => goodsCard(world, goodsById(world, 401)!).isLive?.id
  expect(isLive()).toBe(1)
  end(world, room)
  expect(isLive()).toBeUndefined()
  expect(liveRecord(world, room).recordurl).toBe('')
  passTime(world, 120)
  expect(liveRecord(world, room).recordurl).toMatch(/record/)
})

test('nobody learns where a locked room plays before they have named its password', () => {
  const world = seedWorld()
  const room = roomById(world, 11)
  expect(liveRecord(world, room, demo.member)).toMatchObject({ liveurl: '', locked: true })
  admit(world, room, demo.member, '2468')
  expect(liveRecord(world, room, demo.member).liveurl.split(',')).toHaveLength(4)
  for (let time = 0; time < 5; time++) expect(() => admit(world, room, demo.friend, '1')).toThrow()
  expect(() => admit(world, room, demo.friend, '2468')).toThrow()
})
