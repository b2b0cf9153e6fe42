import { isServed } from './parts'
import { storage } from './storage'
import { wait } from './wait'

// The page stack is the truth and the browser's history follows it: one entry a page, so that the browser's back button
// closes one page. Each entry remembers the pages up to it; a reload finds the way back there.

interface Entry {
  at: number
  urls: string[]
  /** Who has opened each page. */
  owners?: (number | undefined)[]
}

interface Open {
  id: number
  url: string
}

/** Browsers drop old entries of a long history. Pages beyond this share the last one. */
const limit = 30

/**
 * From the first page the back button leaves the app. While something lies over that page, an entry more stands in the
 * way: it names no further page.
 */
const isCover = ({ at, urls }: Entry) => urls.length === at

const visitor = () => storage.get('corvex:user')?.id

/**
 * An address may hold names and streets. What somebody has opened with such stays closed to the next person, and what lay
 * above it. Whose login has ended by itself may come back to it.
 */
function ownUrls({ urls, owners = [] }: Entry) {
  const me = visitor() ?? storage.get('corvex:last')
  // An entry that was kept as a text has `null` for nobody.
  const foreign = urls.findIndex((url, index) => url.includes('?') && (owners[index] ?? me) !== me)
  return foreign < 0 ? urls : urls.slice(0, foreign)
}
/** Who has opened the page on top; nobody who was known, or somebody who may be gone. */
export const opener = () => (history.state as Entry | null)?.owners?.at(-1)

const isForeign = (entry: Entry) => ownUrls(entry).length < entry.urls.length

export function trail(
  stack: readonly Open[],
  user: { back: (to: number) => void; open: (urls: string[]) => unknown; covered: () => boolean },
) {
  /** The ids of the pages that the entries stand for, and 0 for a cover. */
  const written: number[] = []
  const owners = new WeakMap<Open, number | undefined>()
  let at = 0
  let arrived: (() => void) | undefined
  /** Until the stack stands, too. */
  let busy = true
  let following = Promise.resolve()
  let framed = false

  const address = () => location.hash.slice(1) || '/pages/index'
  const last = () => Math.min(stack.length - 1, limit)
  const ids = () => [...stack.slice(0, last()), ...stack.slice(-1)].map(({ id }) => id)
  const due = () => (stack.length === 1 && user.covered() ? [...ids(), 0] : ids())

  function write(method: 'pushState' | 'replaceState', index: number) {
    const pages = index < limit ? stack.slice(0, index + 1) : stack
    for (const page of pages) if (!owners.has(page)) owners.set(page, visitor())
    const entry: Entry = {
      at: index,
      urls: pages.map(page => page.url),
      owners: pages.map(page => owners.get(page)),
    }
    history[method](entry, '', `#${entry.urls.at(-1)}`)
    written[index] = due()[index]!
    at = index
  }

  /**
   * Pages within a frame leave entries of their own. Those pass without a sign, so the way may take several steps.
   * Elsewhere a sign that is late only means that the phone is busy: a second step would lead too far.
   */
  async function travel(to: number) {
    while (at !== to) {
      const sign = new Promise<void>(resolve => (arrived = resolve))
      history.go(to - at)
      await Promise.race([sign, wait(framed ? 300 : 5000)])
      at = (history.state as Entry).at
    }
  }

  /** Brings the history to the stack. It looks at the stack until both agree, so once at a time is enough. */
  const follow = () => {
    framed ||= window.length > 0
    return busy ? following : (following = comeAlong())
  }

  /** Back to the first entry that no longer holds, then forward page by page. */
  async function comeAlong() {
    busy = true
    for (;;) {
      const wanted = due()
      const changed = wanted.findIndex((id, index) => written[index] !== id)
      const goal = changed < 0 ? wanted.length - 1 : changed
      if (at > goal) await travel(goal)
      else if (at < goal) write('pushState', at + 1)
      else if (changed >= 0) write('replaceState', at)
      else break
    }
    busy = false
  }

  addEventListener('popstate', async event => {
    if (arrived) {
      arrived()
      arrived = undefined
      return
    }
    // The app is still starting, for another page than this. Without a network it asks again by itself.
    if (!stack.length) return (await isServed()) && location.reload()
    const entry = event.state as Entry | null
    const before = at
    // Without a state it is an address typed by hand, for which the browser has added an entry.
    at = entry ? entry.at : before + 1
    // Who turns back from a page that is still on its way leaves none that is open.
    if (at < before) return user.back(stack.length - 1 - Math.max(0, Math.min(before, last()) - at))
    if (entry && (isCover(entry) || isForeign(entry))) return follow()
    written.length = at
    await user.open(entry?.urls ?? [address()])
    await follow()
  })

  /** Who comes back from where their browser has asked for an account finds the pages that were open. */
  function left() {
    const asked = storage.get('corvex:asked')
    return (history.state ?? (asked?.address === location.href ? asked.entry : null)) as Entry | null
  }

  return {
    follow,
    /** The addresses of the pages that were open, the one on top last. */
    remembered() {
      const entry = left()
      const urls = entry ? ownUrls(entry) : [address()]
      return urls.length ? urls : ['/pages/index']
    },
    /**
     * Takes over the entry that a reload has left. Others begin anew: a step to what stands below them would load the document
     * once more.
     */
    resume() {
      const entry = left()
      for (const [index, page] of stack.entries()) owners.set(page, entry?.owners?.[index] ?? visitor())
      if (entry && history.state && (isCover(entry) || isForeign(entry))) at = entry.at
      else if (history.state) {
        written.push(...ids())
        write('replaceState', last())
      }
      busy = false
      void follow()
    },
  }
}
