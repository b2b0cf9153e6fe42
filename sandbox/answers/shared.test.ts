import { expect, test } from 'vitest'
import { seedWorld } from '../world'
import { demo } from '../world/people/demo'
import { inviteCode, personById } from '../world/people/people'
import { recordsOf } from './shared'

const world = seedWorld()
const person = (id: number) => personById(world, id)!
const link = (id: number, view_code?: string) =>
  ({ from: 1, invite_code: inviteCode(id), view_code }) as const
const { records, packet } = person(demo.friend).linkCodes

test.each([
  ['the link', link(demo.friend, records), [demo.friend, '2026****5678']],
  ['no link', {}, [demo.member, '202601015678']],
  ['no code', link(demo.friend), '分享链接已失效'],
  ['the code for another thing', link(demo.friend, packet), '分享链接已失效'],
  ['somebody else’s code', link(demo.merchant, records), '分享链接已失效'],
  ['a number that nobody has', link(99_999), '分享链接已失效'],
])('with %s one sees their records, or is refused', (_, send, seen) => {
  const look = () => {
    const { id, numberOf } = recordsOf({ world, me: () => person(demo.member), send })
    return [id, numberOf('202601015678')]
  }
  if (typeof seen === 'string') expect(look).toThrow(expect.objectContaining({ msg: seen }))
  else expect(look()).toEqual(seen)
})
