import { expect, test } from 'vitest'
import { seedWorld } from '..'
import type { AddressDraft } from '../../../src/api/address'
import { addressesOf, removeAddress, saveAddress } from './addresses'
import { demo } from './demo'

const draft = { name: '苏念', mobile: '13700000000', city: '杭州市', address: '文三路478号' } as AddressDraft

test('whoever has addresses has one default address, whatever is switched off or removed', () => {
  const world = seedWorld()
  const user = demo.newcomer
  const defaults = () =>
    addressesOf(world, user)
      .filter(address => Number(address.default))
      .map(({ id }) => id)
  const save = (fields: object) => saveAddress(world, user, { ...draft, ...fields }).id
  const first = save({ default: 0 })
  expect(defaults()).toEqual([first])
  save({ id: first, default: 0 })
  expect(defaults()).toEqual([first])
  const second = save({ default: '1' })
  expect(defaults()).toEqual([second])
  save({ id: second, default: '0' })
  expect(defaults()).toEqual([first])
  removeAddress(world, user, first)
  expect(defaults()).toEqual([second])
})

test('an address keeps only what belongs to one', () => {
  const saved = saveAddress(seedWorld(), demo.newcomer, { ...draft, user: demo.member, sold: 1 } as never)
  expect(saved).toMatchObject({ ...draft, user: demo.newcomer })
  expect(saved).not.toHaveProperty('sold')
})
