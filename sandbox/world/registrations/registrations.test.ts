/*
 * Takes registrations from filing to judgement in a newly seeded world. They are filed or
 * corrected with register, judged with turnDown or approve, and then looked at through the eyes of
 * the owner, the agent and a stranger. The functions change records in place, so many checks ask
 * whether the very same object comes back.
 */
import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { SentPaper } from '../../../src/api/registration'
import { answers } from '../../answers'
import { sell, storeOf, take, takings } from '../counter/sales'
import { demo } from '../people/demo'
import { inviteCode, personById } from '../people/people'
import { approve } from './opening'
import {
  filedBy,
  register,
  type Registration,
  registrationById,
  registrationFor,
  turnDown,
} from './registrations'

/**
 * Replaced before each test, so the helpers below read it when they are called.
 */
let world: World
const person = (id: number) => personById(world, id)!
beforeEach(() => {
  world = seedWorld()
})

/**
 * Names no region, so the city has to come from the point, and its one row of goods is blank. The
 * cast lets the remaining fields be left out.
 */
const paper = {
  shop_type: 1,
  short_name: '老周烩面',
  lng: '113.7',
  lat: '34.7',
  discount: 10,
  free_coupon_rate: 5,
  mcc_id: 101,
  goods_service: '[{"title":"","image":""}]',
} as SentPaper
/**
 * Calls the handler directly with the two things given here, hence the cast.
 */
const isShop = (id: number) => answers['POST /corvex.user/isShop']({ world, me: () => person(id) } as never)

test('whoever was approved has a store that takes payments, or a shop in the mall', () => {
  expect(isShop(demo.newcomer)).toEqual({ is_shop: false, shop_type: 0, sells_online: false })
  // For shop type 1 approve returns the merchant, whose id is also the store's.
  const { id } = approve(world, register(world, person(demo.newcomer), 'company', paper))
  expect(isShop(demo.newcomer)).toEqual({ is_shop: true, shop_type: 1, sells_online: false })
  expect(storeOf(world, id)).toMatchObject({ shopname: '老周烩面', city: '郑州市', discount: 10 })
  take(world, sell(world, demo.member, storeOf(world, id), { attempt: 'a', money: '18', way: 'wechat' }))
  expect(takings(world, id)).toHaveLength(1)

  approve(world, register(world, person(demo.friend), 'personal', { ...paper, shop_type: 2 }))
  expect(isShop(demo.friend)).toEqual({ is_shop: true, shop_type: 2, sells_online: true })
})

test('each person has one registration, which only changes where it was refused to be corrected', () => {
  const me = person(demo.newcomer)
  const file = (short_name: string) => register(world, me, 'company', { ...paper, short_name })
  const first = file('老周')
  // The first filing still has status A, which blocks a second one.
  expect(() => file('小周')).toThrow()
  // Refused with is_edit 0, so the status N alone doesn't open it for changes.
  turnDown(world, first, '照片不清晰', false)
  expect(() => file('小周')).toThrow()
  turnDown(world, first, '照片不清晰', true)
  // A correction is written into the known record, which keeps its id.
  expect(file('小周')).toBe(first)
  expect(first).toMatchObject({ audit_status: 'A', paper: { short_name: '小周' } })
  approve(world, first)
  expect(() => file('大周')).toThrow()
})

test('an agent corrects what they have filed, and so may the owner; nobody else sees it', () => {
  const [agent, owner, stranger] = [person(demo.member), person(demo.newcomer), person(demo.friend)]
  // The lookup finds the owner by user_id, whereas register reads the same code from id_number.
  const mandate = { is_agent: '1', user_id: inviteCode(owner.id) }
  const sent = { ...paper, is_agent: '1', id_number: mandate.user_id }
  const registration = register(world, agent, 'company', sent)
  expect(registrationFor(world, agent, mandate)).toBe(registration)
  // The owner is told who has filed, by nickname and invite code.
  expect(world.notices.at(-1)).toMatchObject({ user: owner.id, content: expect.stringContaining('800001') })
  // The right code isn't enough: isFor lets through the agent, and under conditions the owner.
  expect(registrationFor(world, stranger, mandate)).toBeUndefined()
  expect(() => registrationById(world, stranger, registration.id)).toThrow()
  turnDown(world, registration, '照片不清晰', true)
  // While under review this was hidden from the owner; being correctable opens it to both.
  expect(registrationFor(world, owner, {})).toBe(registration)
  // One record per owner: a third person can't file over it, even while it may be corrected.
  expect(() => register(world, stranger, 'company', sent)).toThrow()
  expect(register(world, agent, 'company', sent)).toBe(registration)
})

test.each<[string, (filed: Registration) => unknown]>([
  ['under review', () => {}],
  ['refused for good', filed => turnDown(world, filed, '资料不实', false)],
  ['to be corrected', filed => turnDown(world, filed, '照片不清晰', true)],
])('what somebody has filed for others, %s, makes way for what these send themselves', (state, judge) => {
  const [agent, owner] = [person(demo.member), person(demo.newcomer)]
  const mandate = { is_agent: '1', user_id: inviteCode(owner.id) }
  const sent = { ...paper, is_agent: '1', id_number: mandate.user_id }
  const answered = { user: owner.id, status: 6 } as World['entries'][number]
  world.entries.push(answered)
  const filed = register(world, agent, 'company', sent)
  // An agent's filing leaves the owner's entry alone, since register drops it only when owners
  // file for themselves.
  expect(world.entries).toContain(answered)
  judge(filed)
  // In the other two states the owner finds nothing and could not know why a filing was blocked,
  // so register must let it pass.
  expect(Boolean(registrationFor(world, owner, {}))).toBe(state === 'to be corrected')

  // The card number marks the paper as the owner's, to show below that it replaced the agent's.
  const own = register(world, owner, 'company', { ...paper, card_no: '6222' })
  expect(registrationFor(world, owner, {})).toMatchObject({ audit_status: 'A', paper: { card_no: '6222' } })
  // Even a correctable record stays closed to the former agent, because the owner's filing has set
  // its agent to undefined.
  turnDown(world, own, '照片不清晰', true)
  expect(filedBy(world, agent.id)).toEqual([])
  expect(registrationFor(world, agent, mandate)).toBeUndefined()
  expect(() => registrationById(world, agent, own.id)).toThrow()
  expect(() => register(world, agent, 'company', sent)).toThrow()
})
