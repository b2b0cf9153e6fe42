import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'

const pages = ['/cashier?shopId=1', '/cashier?shopId=1', '/cashier?shopId=2'].map(url => ({ url }))
const [first, again, other] = pages
let page = first

vi.mock('@/platform/page', () => ({ usePage: () => page }))
vi.mock('@/platform/pages', () => ({ stack: pages }))
const user = { id: 0 }
vi.mock('@/store/user', () => ({ user }))

/** What stands in the field when this person comes to this page. */
async function open(id: number, on: typeof page) {
  const { useDraft } = await import('./draft')
  user.id = id
  page = on
  const amount = ref('')
  useDraft([amount])
  return amount
}

const restart = () => {
  dispatchEvent(new Event('pagehide'))
  vi.resetModules()
}

/** The page isn't looked at between. */
async function restartTwice() {
  restart()
  await import('./draft')
  restart()
}

beforeEach(() => {
  sessionStorage.clear()
  vi.resetModules()
})

test.each([
  ['the same person', 1, 1, first, '38.5'],
  ['who signs in for it', 0, 1, first, '38.5'],
  ['somebody else', 1, 2, first, ''],
  ['a guest', 1, 0, first, ''],
  ['the same person at the same store once more', 1, 1, again, ''],
  ['the same person at another store', 1, 1, other, ''],
])('%s finds what was typed, or nothing', async (_, before, id, on, found) => {
  for (const between of [() => {}, restart, restartTwice]) {
    const amount = await open(before, first)
    amount.value = '38.5'
    await between()
    expect((await open(id, on)).value).toBe(found)
    restart()
    sessionStorage.clear()
  }
})
