import { beforeEach, expect, test, vi } from 'vitest'

const sent: { path: string; tab: string; answer(): void }[] = []
vi.mock('@/platform/request', () => ({
  call: (path: string, { tab }: { tab: string }) =>
    new Promise<void>(answer => sent.push({ path: path.split('/').at(-1)!, tab, answer })),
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

test('a tab keeps its name when it is loaded anew, and one that is made of it has another', async () => {
  const nameOf = async () => (await start()).tab
  const [, tab] = [await nameOf(), await nameOf()]
  dispatchEvent(new Event('pagehide'))
  expect(await nameOf()).toBe(tab)
  expect(await nameOf()).not.toBe(tab)
})
