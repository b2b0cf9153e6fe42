import { beforeEach, expect, test, vi } from 'vitest'

const sent: { path: string; answer(code?: number): void }[] = []
vi.mock('@/platform/request', () => ({
  call: (path: string) =>
    new Promise(resolve =>
      sent.push({ path: path.split('/').at(-1)!, answer: (code = 1) => resolve({ code }) }),
    ),
  isLost: ({ code }: { code: number }) => !code,
}))
vi.mock('@/store/user', () => ({ user: { isLogin: true } }))

/** The app as it starts in a tab. */
function start() {
  vi.resetModules()
  return import('./group')
}
const settle = () => new Promise(resolve => setTimeout(resolve))

beforeEach(() => void sent.splice(0))

test('who comes back is let in once the server knows that they had left', async () => {
  const { joinGroup, leaveGroup } = await start()
  void leaveGroup(1, '')
  void joinGroup(1)
  void joinGroup(2)
  await settle()
  expect(sent.map(({ path }) => path)).toEqual(['leaveGroup', 'joinGroup'])
  sent[0]!.answer()
  await settle()
  expect(sent).toHaveLength(3)
})

test('an answer that got lost keeps nobody waiting outside, and one that comes late puts nobody out', async () => {
  const { joinGroup, leaveGroup } = await start()
  vi.useFakeTimers()
  void leaveGroup(1, 'play')
  void joinGroup(1)
  await vi.advanceTimersByTimeAsync(3000)
  expect(sent.map(({ path }) => path)).toEqual(['unload', 'joinGroup'])
  sent[1]!.answer()
  sent[0]!.answer()
  await vi.advanceTimersByTimeAsync(0)
  vi.useRealTimers()
  expect(sent.map(({ path }) => path)).toEqual(['unload', 'joinGroup', 'joinGroup'])
})

test('what the server hasn’t heard is told again, until there is something else to tell', async () => {
  const { joinGroup, leaveGroup } = await start()
  const next = async (code: number) => {
    await settle()
    sent.at(-1)!.answer(code)
    await settle()
    dispatchEvent(new Event('online'))
  }
  void joinGroup(1)
  for (const code of [0, 0, 1]) await next(code)
  void joinGroup(1)
  await next(0)
  void leaveGroup(1, 'play')
  await next(1)
  await next(1)
  expect(sent.map(({ path }) => path)).toEqual([...Array<string>(5).fill('joinGroup'), 'unload'])
})

test('a tab keeps its name when it is loaded anew, and one that is made of it has another', async () => {
  const nameOf = async () => (await start()).tab
  const [, tab] = [await nameOf(), await nameOf()]
  dispatchEvent(new Event('pagehide'))
  expect(await nameOf()).toBe(tab)
  expect(await nameOf()).not.toBe(tab)
})
