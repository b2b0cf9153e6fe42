import { beforeEach, expect, test, vi } from 'vitest'
import { feedback, toast } from '@/platform/feedback'
import { call, type Reply } from '@/platform/request'
import { user } from '@/store/user'
import { surely, wasDone } from './surely'

vi.mock('@/platform/wait', () => ({ wait: () => Promise.resolve() }))
vi.mock('@/platform/request', async original => ({ ...(await original<object>()), call: vi.fn() }))
const server = vi.mocked(call<'POST /digital_store/sendCoupon'>)

const granted = <T>(data: T) => ({ code: 1, msg: '已提交', data, status: 200, told: false }) as Reply<T>
const refused = { code: 0, msg: '余额不足', status: 200, told: false } as Reply<never>
const lost = { msg: '', status: 0, told: false } as Reply<never>

beforeEach(() => localStorage.clear())

const give = (money: number, look: () => Promise<Reply<number>>) =>
  surely('POST /digital_store/sendCoupon', { userId: '7', money }, look)

/** Each tap is told by what happens to its requests, in their order. It may come from a page that was opened anew. */
test.each([
  ['answered', [['sent', 'answered']], [1], ['已提交']],
  ['refused', [['refused'], ['sent', 'answered']], [0, 1], [undefined, '已提交']],
  ['done, and nobody heard of it', [['sent', 'lost']], [1], ['']],
  ['lost on the way', [['lost'], ['sent', 'answered']], [0, 1], [undefined, '已提交']],
  ['unknown until the network is back', [['sent', 'lost', 'offline'], []], [1, 1], [undefined, 'before']],
  [
    'not done, as it turns out later',
    [
      ['lost', 'offline'],
      ['sent', 'answered'],
    ],
    [0, 1],
    [undefined, '已提交'],
  ],
])('%s', async (_, taps, counts, told) => {
  let count = 0
  let events: string[] = []
  const happens = (event: string) => events[0] === event && Boolean(events.shift())
  const look = async () => (happens('offline') ? lost : granted(count))
  server.mockImplementation(async () => {
    if (happens('refused')) return refused
    if (happens('sent')) count++
    return happens('lost') ? lost : granted(null)
  })
  for (const [index, tap] of taps.entries()) {
    events = [...tap]
    const done = await give(10, look)
    expect(done?.before ? 'before' : done?.msg).toBe(told[index])
    expect(count).toBe(counts[index])
  }
})

test('who opens the page again waits for the answer that is on its way', async () => {
  server.mockReset().mockResolvedValue(granted(null))
  const nothing = async () => granted(0)
  const given = await Promise.all([give(10, nothing), give(10, nothing), give(20, nothing)])
  expect(given.map(done => done?.msg)).toEqual(Array(3).fill('已提交'))
  expect(given.map(done => done?.before)).toEqual([undefined, true, undefined])
  expect(server).toHaveBeenCalledTimes(2)
})

test('another amount, or that of somebody else, is another deed, whatever came of the first', async () => {
  const gifts: number[] = []
  let isOffline = false
  const look = (money: number) => async () => (isOffline ? lost : granted(gifts.lastIndexOf(money) + 1))
  server.mockReset().mockImplementation(async (_, { money }) => {
    gifts.push(money)
    return isOffline ? lost : granted(null)
  })
  const asked = give(10, look(10))
  isOffline = true
  expect(await asked).toBeUndefined()
  isOffline = false
  expect((await give(5, look(5)))?.msg).toBe('已提交')
  user.id = 2
  expect((await give(10, look(10)))?.msg).toBe('已提交')
  user.id = 0
  expect((await give(10, look(10)))?.msg).toBe('')
  expect(gifts).toEqual([10, 5, 10])
})

const turnedAway = { ...lost, status: 401 }

test.each([
  ['granted', granted(null), false, true],
  ['done, and nobody heard of it', lost, true, true],
  ['done at an earlier try, and refused now', refused, true, true],
  ['lost on the way', lost, false, false],
  ['refused', refused, false, false],
  ['asked without a login', turnedAway, true, false],
  ['done by a server that broke down', { ...lost, status: 500 }, true, true],
])('%s: the records say what was done where the answer does not', async (_, reply, isThere, done) =>
  expect(await wasDone(Promise.resolve(reply), async () => isThere)).toBe(done),
)

test('a server that was in trouble, and has done it, is no reason to try again', async () => {
  toast('服务器开小差了，请稍后再试')
  await wasDone(Promise.resolve({ ...lost, status: 502, told: true }), async () => true)
  expect(feedback.toast).toBeUndefined()
})
