/*
 * Sends choices that nobody offers, such as the inherited property name 'constructor' for a type,
 * a sort or a state, straight to the answer functions. Each row must end in a thrown outcome with
 * code 0 and status 200, and must leave the seeded world as it was.
 */
import { expect, test } from 'vitest'
import type { Outcome } from '../outcome'
import { seedWorld } from '../world'
import { demo } from '../world/people/demo'
import { personById } from '../world/people/people'
import { answers } from '.'

const world = seedWorld()
const me = () => personById(world, demo.member)!
/**
 * The rows need one goods order of the demo member in each of these two states, so the seed has to
 * keep both.
 */
const [unpaid, received] = (['unpaid', 'received'] as const).map(wanted =>
  world.orders.find(({ user, type, state }) => user === me().id && type === 'goods' && state === wanted)!,
)
const shop = { describe: 5, logistics: 5, service: 5, deliver: 5 }

/** Every object answers to that name, though nobody has put it there. */
const nothing = 'constructor'

test.each([
  ['another red packet of the day', 'POST /redpacket/receiveUser', { type: nothing }],
  [
    'a way to pay that pays nothing',
    'POST /pay/payment',
    { type: 'points', order_type: 'goods', order_sn: unpaid!.order_no },
  ],
  [
    'a verdict without stars',
    'POST /corvex/order/commentOrder',
    {
      order_id: received!.id,
      shop,
      goodsList: [{ id: received!.rows[0]!.id, comment: '', imgList: [], state: nothing }],
    },
  ],
  ['another order of a list', 'GET /corvex/product/lists', { sort: nothing, page: '1' }],
] as const)('nobody chooses %s', (_, endpoint, send) => {
  // Serialising the whole world catches a change made just before the refusal, which would also
  // leak into later rows.
  const before = JSON.stringify(world)
  const act = answers[endpoint] as (question: object) => unknown
  expect(() => act({ world, send, me })).toThrow(
    expect.objectContaining({ code: 0, status: 200 } satisfies Partial<Outcome>),
  )
  expect(JSON.stringify(world)).toBe(before)
})
