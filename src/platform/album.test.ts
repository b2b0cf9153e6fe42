import { expect, test, vi } from 'vitest'
import { wait } from './wait'

const late = new DOMException('', 'NotAllowedError')
const cancelled = new DOMException('', 'AbortError')

test.each([
  ['in time', [], true, [true, 1]],
  ['late, with another tap', [late], true, [true, 2]],
  ['late, and no longer wanted', [late], false, [false, 1]],
  ['never allowed', [late, late], true, [false, 2]],
  ['thought better of', [cancelled], true, [false, 1]],
])('on an iPhone, pictures that come %s', async (_, refusals, confirms, [saved, asked]) => {
  vi.resetModules()
  const share = vi.fn(async () => {})
  for (const refusal of refusals) share.mockRejectedValueOnce(refusal)
  vi.stubGlobal('navigator', { userAgent: 'iPhone', canShare: () => true, share })
  const { saveToAlbum } = await import('./album')
  const { feedback } = await import('./feedback')
  const saving = saveToAlbum(new Blob(['x'], { type: 'image/png' }))
  await wait(0)
  feedback.question?.answer(confirms)
  expect([await saving, share.mock.calls.length]).toEqual([saved, asked])
  expect(feedback.toast?.text).toBe(saved ? undefined : '没有保存到相册，请重试')
})
