import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { day, passTime } from '../clock'
import { demo } from '../people/demo'
import { storeById, storeDetail } from './stores'
import { checkIn, checkReview, review } from './visits'

const world = seedWorld()
const store = storeById(world, 4)!
const shown = () => storeDetail(world, store)
const form = { shop_id: 4, score: 1, content: '等了一小时', images: [], contact: '' }

test('somebody is at a store once a day, and others as well', () => {
  const before = shown().today_store_num
  checkIn(world, store, demo.member)
  expect(() => checkIn(world, store, demo.member)).toThrow()
  checkIn(world, store, demo.friend)
  checkIn(world, storeById(world, 101)!, demo.member)
  expect(shown().today_store_num).toBe(before + 2)
  passTime(world, day)
  expect(shown().today_store_num).toBe(0)
  checkIn(world, store, demo.member)
})

test('what customers think moves the score', () => {
  const before = shown().score
  review(world, store, demo.member, checkReview(form))
  expect(shown().score).toBeLessThan(before)
})

test.each([
  ['no stars', { score: 0 }],
  ['more stars than there are', { score: 6 }],
  ['pictures that lie elsewhere', { images: ['https://elsewhere.example/a.png'] }],
])('a review with %s is refused', (_, fault) => expect(() => checkReview({ ...form, ...fault })).toThrow())
