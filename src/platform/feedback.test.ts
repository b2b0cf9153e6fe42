import { expect, test, vi } from 'vitest'
import {
  ask,
  dismiss,
  feedback,
  hideLoading,
  isAsking,
  overlays,
  present,
  toast,
  whileLoading,
} from './feedback'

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

test('a mask stays until its work is done, whatever is said or ends meanwhile', async () => {
  let end = () => {}
  const sending = whileLoading('提交中', new Promise<void>(resolve => (end = resolve)))
  await whileLoading('请稍后', Promise.resolve())
  toast('图片已上传')
  const shows = (mask?: string) =>
    vi.waitFor(() => expect(feedback).toMatchObject({ mask, toast: { text: '图片已上传' } }))
  await shows('提交中')
  end()
  await sending
  await shows()
})

test('what comes next takes a mask over, and covers no page but its own', async () => {
  await whileLoading('图片上传中', Promise.resolve())
  expect(feedback.mask).toBe('图片上传中')
  const sent = whileLoading('提交中', Promise.resolve())
  expect(feedback.mask).toBe('提交中')
  hideLoading()
  await sent
  void whileLoading('提交中', Promise.resolve())
  expect(feedback.mask).toBeUndefined()
})
