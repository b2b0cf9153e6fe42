import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { balance } from '../money/ledger'
import { demo } from '../people/demo'
import { personById } from '../people/people'
import { dividends, shareWith, tellDividend } from './dividends'
import { merchantById } from './merchants'

const world = seedWorld()

test('whatever is sold belongs to one merchant, and each has an owner of its own', () => {
  const sellers = [...world.shops, ...world.stores].map(({ id }) => merchantById(world, id)?.id)
  expect(new Set(sellers)).toEqual(new Set(world.merchants.map(({ id }) => id)))
  const owners = world.merchants.map(({ owner }) => personById(world, owner)?.id)
  expect(owners).not.toContain(undefined)
  expect(new Set(owners).size).toBe(owners.length)
})

test('what the platform shares is on the books wherever it goes, and told once a day', () => {
  const owner = personById(world, demo.merchant)!
  const before = Number(balance(world, owner.id, 'alipay'))
  const known = dividends(world).find(({ shop }) => shop.shopname === '山野茶铺·郑东店')!
  for (const part of ['30.5', '6']) shareWith(world, owner.id, part, 2)
  expect(Number(balance(world, owner.id, 'alipay')) - before).toBeCloseTo(36.5)
  expect(dividends(world)[0]).toEqual({ ...known, money: (Number(known.money) + 36.5).toFixed(2) })
  expect(tellDividend(world, owner)).toMatchObject({ money: '36.50', pay_type: 2 })
  expect(tellDividend(world, owner)).toBeUndefined()
})
