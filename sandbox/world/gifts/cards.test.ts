import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { balance } from '../money/ledger'
import { demo } from '../people/demo'
import { claimCard } from './cards'

test('each type of gift card is credited once, to everybody', () => {
  const world = seedWorld()
  const user = demo.newcomer
  const have = () =>
    (['mobile_recharge_price', 'czb_price', 'power_price'] as const).map(account =>
      balance(world, user, account),
    )
  claimCard(world, user, 0)
  expect(have()).toEqual(['10000.00', '0.00', '0.00'])
  expect(() => claimCard(world, user, 0)).toThrow()
  claimCard(world, user, 1)
  claimCard(world, user, 2)
  claimCard(world, demo.merchant, 0)
  expect(have()).toEqual(['10000.00', '10000.00', '10000.00'])
  expect(() => claimCard(world, user, 99)).toThrow()
})
