import { expect, test } from 'vitest'
import type { Reply } from '@/platform/request'
import { useSwitch } from './switch'

test('a tap brings about what it shows, also where it had been turned in another tab', async () => {
  let shown = false
  let kept = true
  const turn = useSwitch(
    () => shown,
    on => (shown = on),
    async () => ({ code: 1, data: Number((kept = !kept)) }) as Reply<number>,
  )
  const heard: boolean[] = []
  await turn(on => heard.push(on))
  expect([shown, kept]).toEqual([true, true])
  await turn(on => heard.push(on))
  expect([shown, kept]).toEqual([false, false])
  expect(heard).toEqual([true, false])
})
