import { expect, test, vi } from 'vitest'
import * as feedback from '@/platform/feedback'
import type { Reply } from '@/platform/request'
import { passwordSetter } from './password'

vi.mock('@/platform/wait', () => ({ wait: () => Promise.resolve() }))

const reply = (code?: 0 | 1) =>
  ({ code, msg: '', status: code === undefined ? 0 : 200, told: false }) as Reply<null>

/** What the server does with each try, and whether its answer arrives. */
test.each([
  [['granted'], true, false],
  [['refused'], false, false],
  [['granted, lost', 'refused'], false, true],
  [['lost', 'granted'], true, false],
  [['lost', 'lost'], false, false],
])('%j', async (tries, isSet, isUnsure) => {
  const question = vi.spyOn(feedback, 'ask').mockResolvedValue(true)
  question.mockClear()
  const set = passwordSetter(async () => {
    const event = tries.shift()!
    return reply(event.endsWith('lost') ? undefined : event === 'granted' ? 1 : 0)
  })
  expect(await set({})).toBe(isSet)
  expect(question).toHaveBeenCalledTimes(isUnsure ? 1 : 0)
})
