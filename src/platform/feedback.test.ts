import { expect, test } from 'vitest'
import { ask, dismiss, feedback, isAsking, overlays, present } from './feedback'

test('the back button turns down what was asked last, and only that', async () => {
  overlays.Scanner = () => Promise.resolve({ default: {} })
  const code = present('Scanner')
  await expect.poll(isAsking).toBe(true)
  const answer = ask('是否要继续安装更新包呢？')
  dismiss()
  expect(await answer).toBe(false)
  expect(feedback.sheet).toBeDefined()
  dismiss()
  expect(await code).toBeUndefined()
  expect(isAsking()).toBe(false)
})
