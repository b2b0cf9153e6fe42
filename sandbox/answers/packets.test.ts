/*
 * Books green_point gains for one user and checks which of their refs greenPointLogs shows as
 * order numbers.
 */
import { expect, test } from 'vitest'
import type { Question } from '../question'
import { seedWorld } from '../world'
import { book } from '../world/money/ledger'
import { claim } from '../world/packets/daily'
import { demo } from '../world/people/demo'
import { personById } from '../world/people/people'
import { packetsAnswers } from './packets'

test('vouchers name the order that they come from, and nothing else', () => {
  const world = seedWorld()
  const me = personById(world, demo.newcomer)!
  const gain = { user: me.id, account: 'green_point', amount: '1', kind: 'redis', title: '' } as const
  claim(world, me, 'user')
  book(world, { ...gain, ref: `open ${personById(world, demo.friend)!.linkCodes.packet}` })
  book(world, { ...gain, ref: '7100008074124482993656816' })
  const send = { page: 1, status: 1 } as const
  const question = { world, send, me: () => me } as Question<'POST /user/greenPointLogs'>
  const { list } = packetsAnswers['POST /user/greenPointLogs'](question) as {
    list: { ordersn: string }[]
  }
  // The latest comes first, so the ref booked last leads the list. The one starting with "open "
  // contains a space, fails the word-characters test and comes out empty, as does the one from
  // claim.
  expect(list.map(({ ordersn }) => ordersn)).toEqual(['7100008074124482993656816', '', ''])
})
