/*
 * Checks who may see whose records through a shared link. First recordsOf is tried alone, then
 * each endpoint that shows records is tried with each code the merchant has, and last a detail
 * page is tried with a code for something else. The asker is the demo member unless a test reads
 * the merchant's own list. All tests share one seeded world, so a test that changed it would
 * affect those after it.
 */
import { expect, test } from 'vitest'
import type { Endpoint } from '../../src/api'
import type { Shared, SharedRecords } from '../../src/api/share'
import type { Outcome } from '../outcome'
import type { Question } from '../question'
import { seedWorld } from '../world'
import { demo } from '../world/people/demo'
import { inviteCode, personById } from '../world/people/people'
import { centreAnswers } from './centre'
import { packetsAnswers } from './packets'
import { recordsOf } from './shared'

const world = seedWorld()
const person = (id: number) => personById(world, id)!
/**
 * With view_code left out the link still names its sender but opens nothing, which is the "no
 * code" case. The const assertion keeps from as the literal 1 instead of any number.
 */
const link = (id: number, view_code?: string) =>
  ({ from: 1, invite_code: inviteCode(id), view_code }) as const
/**
 * The friend has a code for each kind of records, and a separate one, packet, that belongs to
 * another thing and must not open records.
 */
const { records, packet } = person(demo.friend).linkCodes

// The last column is either what is seen, as the owner's id and an order number, or the text of
// the refusal. Through a link the number 202601015678 keeps its first and last four characters and
// becomes 2026****5678; one's own stays whole.
test.each([
  ['the link', link(demo.friend, records.packets), [demo.friend, '2026****5678']],
  ['no link', {}, [demo.member, '202601015678']],
  ['no code', link(demo.friend), '分享链接已失效'],
  ['the code for another thing', link(demo.friend, packet), '分享链接已失效'],
  ['somebody else’s code', link(demo.merchant, records.packets), '分享链接已失效'],
  ['a number that nobody has', link(99_999), '分享链接已失效'],
])('with %s one sees their records, or is refused', (_, send, seen) => {
  // Wrapped in a function because toThrow has to make the call itself to catch the refusal.
  const look = () => {
    const { id, numberOf } = recordsOf({ world, me: () => person(demo.member), send }, 'packets')
    return [id, numberOf('202601015678')]
  }
  if (typeof seen === 'string') expect(look).toThrow(expect.objectContaining({ msg: seen }))
  else expect(look()).toEqual(seen)
})

/** What shows records of each kind. No link leads to what a store gets for its rent. */
const doors: [SharedRecords | undefined, Endpoint, object?][] = [
  ['packets', 'POST /dovena/list'],
  ['packets', 'POST /dovena/redCount'],
  ['packets', 'POST /dovena/release', { type: 1 }],
  ['packets', 'POST /dovena/releaseCount'],
  ['subsidies', 'POST /subsidy/subsidyList'],
  ['subsidies', 'POST /subsidy/countScore'],
  ['dividend', 'POST /digital_store/list'],
  ['dividend', 'POST /digital_store/redCount'],
  ['dividend', 'POST /dovena/release', { type: 2 }],
  ['dividend', 'POST /dovena/releaseCount', { type: 2 }],
  [undefined, 'POST /digital_store/list', { type: 3 }],
  [undefined, 'POST /digital_store/redCount', { type: 3 }],
  [undefined, 'POST /dovena/release', { type: 3 }],
  [undefined, 'POST /dovena/releaseCount', { type: 3 }],
]

/**
 * The two tables are merged so that an endpoint can be looked up by its name alone. The cast drops
 * the type of each single question, which lets one helper ask them all.
 */
const answers = { ...packetsAnswers, ...centreAnswers } as Record<string, (question: Question) => unknown>

/** What somebody else is answered who has followed a link of the merchant. */
function ask(endpoint: Endpoint, send: Shared & { orderid?: number }) {
  // A refusal is thrown, so its message is returned as text. That lets the tests compare "shown"
  // with the reason for not showing.
  try {
    answers[endpoint]!({ world, send, me: () => person(demo.member) } as Question)
    return 'shown'
  } catch (refusal) {
    return (refusal as Outcome).msg
  }
}

test.each(doors)('only the code for %s opens %s %o', (kind, endpoint, send) => {
  const { records } = person(demo.merchant).linkCodes
  // Adds a link without a code to the merchant's real ones, so that each door is tried with that
  // as well.
  const codes = { ...records, none: undefined }
  const opened = Object.entries(codes).filter(
    ([, code]) => ask(endpoint, { ...send, ...link(demo.merchant, code) }) === 'shown',
  )
  // Exactly one code may open the door, the one for its kind. Rows with an undefined kind, which
  // ask for type 3, must open for none, so their list is empty.
  expect(opened.map(([name]) => name)).toEqual(kind ? [kind] : [])
})

test('a link to red packets shows no detail of what a store has earned', () => {
  // The merchant asks here without a link, to get the id of an order that really exists. The
  // seeded world must hold at least one, or order[0] fails.
  const own = { world, send: {}, me: () => person(demo.merchant) } as Question
  const { order } = answers['POST /digital_store/list']!(own) as { order: { id: number }[] }
  const orderid = order[0]!.id
  const { packets } = person(demo.merchant).linkCodes.records
  // The code is a valid one for packets, so the message must be that the record doesn't exist. An
  // expired link would give 分享链接已失效 and prove nothing about the order.
  expect(ask('POST /dovena/detail', { orderid, ...link(demo.merchant, packets) })).toBe('记录不存在')
})
