import { expect, test, vi } from 'vitest'

const sdk = vi.hoisted(() => ({ config: vi.fn(), ready: vi.fn(), error: vi.fn() }))
vi.mock('weixin-js-sdk', () => ({ default: sdk }))
const call = vi.hoisted(() => vi.fn())
vi.mock('./request', () => ({ call }))

test('a lost answer is asked for again, and a refusal of WeChat stands', async () => {
  const { openBridge } = await import('./wechat')
  call.mockResolvedValueOnce({ msg: '' })
  await expect(openBridge()).rejects.toThrow()
  expect(sdk.config).not.toHaveBeenCalled()

  call.mockResolvedValue({ code: 1, data: {} })
  sdk.error.mockImplementation((refuse: (reason: object) => void) => refuse({ errMsg: 'invalid signature' }))
  // Whatever WeChat says, its SDK is ready for the next one who asks.
  sdk.ready.mockImplementation((act: () => void) => sdk.config.mock.calls.length > 1 && act())
  for (let time = 0; time < 2; time++)
    await expect(openBridge()).rejects.toEqual({ errMsg: 'invalid signature' })
  expect(call).toHaveBeenCalledTimes(2)
})
