import { expect, test, vi } from 'vitest'
import { openOtherApp } from './program'

vi.mock('./wait', () => ({ wait: async () => {} }))

test.each([
  ['imaps://route?to=1', true],
  ['shop.app://virtual?params={"url":"https://a.example"}', true],
  ['https://a.example/page', false],
  ['javascript:alert(1)', false],
  [' java\nscript:alert(1)', false],
  ['data:text/html,hello', false],
  ['pages/index', false],
  ['', false],
])('%j leads to another app: %s', async (address, leaves) => {
  const went = vi.fn()
  vi.stubGlobal('location', { assign: went })
  vi.stubGlobal('document', { hidden: true })
  expect(await openOtherApp(address)).toBe(leaves)
  expect(went.mock.calls).toEqual(leaves ? [[address]] : [])
  vi.unstubAllGlobals()
})
