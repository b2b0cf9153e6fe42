import { expect, test, vi } from 'vitest'
import { emit } from '@/platform/events'
import type { Reply } from '@/platform/request'
import { useSwitch } from './switch'

vi.mock('@/platform/wait', () => ({ wait: () => Promise.resolve() }))

const answer = (data: unknown) => ({ code: 1, data }) as Reply<number>
const lost = { status: 0, told: true } as Reply<number>

test('a tap brings about what it shows, also where it had been turned in another tab', async () => {
  let shown = false
  let kept = true
  const turn = useSwitch(
    () => shown,
    on => (shown = on),
    async () => answer(Number((kept = !kept))),
  )
  const heard: boolean[] = []
  await turn(on => heard.push(on))
  expect([shown, kept]).toEqual([true, true])
  await turn(on => heard.push(on))
  expect([shown, kept]).toEqual([false, false])
  expect(heard).toEqual([true, false])
})

test.each([
  ['done, and the server tells', true, [], [true, true]],
  ['not done, and the server tells', false, [], [false, false]],
  ['done, and the server tells once it is back', true, [lost], [false, true]],
])('what a lost answer was about is %s', async (_, kept, silence, [atOnce, later]) => {
  let shown = false
  const turn = useSwitch(
    () => shown,
    on => (shown = on),
    async () => lost,
    async () => silence.pop() ?? answer(kept),
  )
  const heard = vi.fn()
  await turn(heard)
  expect(shown).toBe(atOnce)
  expect(heard).toHaveBeenCalledTimes(atOnce ? 1 : 0)
  emit('reached', {})
  await vi.waitFor(() => expect(shown).toBe(later))
})
