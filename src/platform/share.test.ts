import { expect, test, vi } from 'vitest'
import * as feedback from './feedback'
import * as pages from './pages'
import { share } from './share'

vi.mock('./environment', () => ({ environment: 'wechat' }))
vi.mock('./wechat', () => ({ setShare: () => new Promise(() => {}) }))

test('where WeChat never answers people are led to its menu all the same, unless they have gone on', async () => {
  vi.useFakeTimers()
  const guide = vi.spyOn(feedback, 'present').mockResolvedValue(undefined)
  const send = () => share({ title: '龙井' }, 'chat')
  void send()
  expect(feedback.feedback.mask).toBe('正在准备分享')
  await vi.advanceTimersByTimeAsync(4000)
  expect(guide).toHaveBeenCalledExactlyOnceWith('ShareGuide', { scene: 'chat' })

  void send()
  vi.spyOn(pages, 'topPage').mockReturnValue({} as pages.Page)
  await vi.advanceTimersByTimeAsync(4000)
  expect(guide).toHaveBeenCalledOnce()
  vi.useRealTimers()
})
