import { expect, test, vi } from 'vitest'
import { createApp, h } from 'vue'
import HoldToTalk from './HoldToTalk.vue'

vi.mock('@/platform/page', () => ({ onHide: vi.fn() }))
vi.mock('@/platform/recorder', () => ({ record: async () => async () => new Blob() }))
vi.mock('@/platform/mp3', () => ({ toMp3: async () => new File([], 'voice.mp3') }))

test('a message is as long as its counter has said, also the longest, which ends by itself', async () => {
  vi.useFakeTimers()
  const lengths: number[] = []
  const box = document.createElement('div')
  createApp(() => h(HoldToTalk, { onSaid: (_: File, length: number) => void lengths.push(length) })).mount(
    box,
  )
  const button = box.querySelector('button')!
  button.setPointerCapture = () => {}
  for (const seconds of [0.9, 2.9, 70]) {
    button.dispatchEvent(new PointerEvent('pointerdown', { isPrimary: true }))
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    button.dispatchEvent(new PointerEvent('pointerup'))
    await vi.advanceTimersByTimeAsync(0)
  }
  expect(lengths).toEqual([2, 59])
  vi.useRealTimers()
})
