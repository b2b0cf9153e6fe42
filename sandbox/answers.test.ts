import { expect, test } from 'vitest'
import { answers } from './answers'
import { Outcome } from './outcome'
import { seedWorld } from './world'
import { merchantOf } from './world/merchants/merchants'
import { demo } from './world/people/demo'
import { personById } from './world/people/people'

test('a question that lacks all of its fields is answered or refused, and breaks nothing', async () => {
  const world = seedWorld()
  const person = personById(world, demo.merchant)!
  const shop = merchantOf(world, person.id)!
  const asked = { world, send: {}, token: '', origin: '', network: '', once() {} }
  const question = { ...asked, visitor: person, me: () => person, myShop: () => shop } as never
  const broken = Object.entries(answers).flatMap(([name, answer]) => {
    try {
      answer(question)
      return []
    } catch (error) {
      return error instanceof Outcome ? [] : `${name}: ${String(error)}`
    }
  })
  expect(broken).toEqual([])
})
