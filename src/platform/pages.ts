import { nextTick, reactive, shallowReactive, shallowRef, watch, type Component } from 'vue'
import type { Link, PageWindow } from '@/pages'
import { decline, dismiss, hideLoading, isAsking, tellLost, toast } from './feedback'
import { raiseKeyboard } from './keyboard'
import { fetchLater, homeRoute, listPages, loadPage, setHome, windows } from './loader'
import { holdTaps, move } from './motion'
import { fetchPart, isServed } from './parts'
import { storage } from './storage'
import { trail } from './trail'
import { decode, parseQuery } from './url'
import { wait } from './wait'

export type Moment = 'show' | 'hide' | 'unload' | 'refresh' | 'bottom' | 'day'

/** A page in the stack. */
export interface Page {
  id: number
  /** The path without a leading "/". */
  route: string
  url: string
  /** Outside input, all texts. */
  query: Partial<Record<string, string>>
  /** Title and colours may change while it is open. */
  window: PageWindow
  /** Missing until the page is first shown: after a reload the pages below wait like that. */
  view?: Component
  /** What the page names in `defineExpose`. */
  exposed?: object
  scroller?: HTMLElement
  /** It follows by itself who signs in and whose login ends. */
  renews?: boolean
  /** Who is or was signed in on it: see `ui/shell/holder`. */
  holder?: number
  /** It offers the login itself, with the account that people have in this browser. */
  signsIn?: boolean
  /** What happens instead when people turn back. */
  leave?: () => unknown
  hooks: Record<Moment, Set<() => unknown>>
  /** What lies open on it, the newest last: the back button closes that first. */
  layers: Set<{ close: () => unknown }>
  /** How it is just coming or going. */
  motion?: PageWindow['enter'] | 'slide' | 'leave'
}

export const stack = shallowReactive<Page[]>([])
/** Tab pages stay alive when another tab shows. */
export const tabs = shallowReactive(new Map<string, Page>())
/** A page is on its way and takes a moment. */
export const loading = shallowRef(false)

export const topPage = (): Page | undefined => stack.at(-1)

/** An address without a page is that of home. */
const routeOf = (url: string) => decode(url.replace(/\?.*/s, '').replace(/^\//, '')) || homeRoute

let count = 0

function makePage(url: string): Page {
  const route = routeOf(url)
  return shallowReactive({
    id: ++count,
    route,
    url,
    query: parseQuery(url.split(/\?(.*)/s)[1] ?? ''),
    window: reactive({ ...windows[route] }),
    layers: shallowReactive(new Set<{ close: () => unknown }>()),
    hooks: {
      show: new Set(),
      hide: new Set(),
      unload: new Set(),
      refresh: new Set(),
      bottom: new Set(),
      day: new Set(),
    },
  })
}

export const run = (page: Page, moment: Moment) => Promise.all([...page.hooks[moment]].map(hook => hook()))

let shown: Page | undefined

export const isShown = (page: Page) => page === shown

/** Called by a page's view when it stands on top. */
export function show(page: Page) {
  if (page === shown || page !== topPage() || document.hidden) return
  shown = page
  void run(page, 'show')
}

function hide() {
  if (shown) void run(shown, 'hide')
  shown = undefined
}

/** The one way to change the stack: the old page hides before the new one shows, and pages that are left unload. */
function change(next: Page[], leaves = false) {
  hide()
  hideLoading()
  const [before, top] = [topPage()!, next.at(-1)!]
  // The keyboard goes with the page that it was open for.
  if (before.scroller?.parentElement!.contains(document.activeElement))
    (document.activeElement as HTMLElement).blur()
  const alive = new Set([...next, ...tabs.values()])
  const closed = stack.filter(page => !alive.has(page)).reverse()
  move(before, top, {
    opens: !top.window.tab && !stack.includes(top),
    closes: closed.includes(before),
    leaves,
  })
  stack.splice(0, stack.length, ...next)
  for (const page of closed) void run(page, 'unload')
  void history.follow()
}

const tellMissing = () => toast('页面不存在')

// Only the newest wish counts: who taps twice, or turns back while a page is still loading, gets what they asked last.
let wish = 0

/** Brings the code of a page, then places it. A page that can't be shown leaves everything as it is. */
async function bring(page: Page, next: () => Page[]) {
  const mine = ++wish
  const slow = setTimeout(() => (loading.value = mine === wish), 150)
  const place = async () => {
    if (mine !== wish) throw new Error(`过时的页面：${page.route}`)
    change(next())
    await history.follow()
  }
  try {
    const there = await fetchPart(() => revive(page), place)
    if (mine !== wish) return
    if (there) change(next())
    else tellMissing()
  } catch (error) {
    console.warn(error)
    if (mine === wish) tellLost()
  } finally {
    clearTimeout(slow)
    if (mine === wish) {
      loading.value = false
      void history.follow()
    }
  }
}

/** Shows a page that is there already, instead of whatever is still on its way. */
function settle(next: Page[], leaves = false) {
  wish++
  loading.value = false
  if (next.at(-1) !== topPage()) change(next, leaves)
  else void history.follow()
}

/** For who thinks better of it while a page is still on its way. */
export const stay = () => settle(stack)

/** Places a new page. */
function make(url: string, next: (page: Page) => Page[]) {
  const page = makePage(url)
  return bring(page, () => next(page))
}

/** Places a page. A tab page stands by itself, and one that was open before is as it was. */
async function go(url: string, next: (page: Page) => Page[]) {
  const open = tabs.get(routeOf(url))
  if (open?.view) settle([open])
  else await make(url, page => (page.window.tab ? rootAt(page) : next(page)))
}

/** Is there such a page? Addresses that come from outside may name anything. */
export const isPage = async (url: string) =>
  url.startsWith('/') && Boolean(await loadPage(routeOf(url)).catch(() => windows[routeOf(url)]))

/** A path may be relative to the folder of the page on top. */
export const resolve = (url: string) =>
  url.startsWith('/') ? url : new URL(url, `http://app/${topPage()?.route}`).href.slice('http://app'.length)

/** Opens a page on top of the others; a tab page is shown by switching to its tab. An empty address leads nowhere. */
export async function openPage(url: string) {
  if (!url.trim()) return
  const target = resolve(url)
  if (windows[routeOf(target)]?.typing) raiseKeyboard()
  return go(target, page => [...stack, page])
}

/** Puts a page in the place of the one on top. The way back from there may lead to a page `below`. */
export async function replacePage(url: Link, below?: Link) {
  // Whoever was asked whether to leave needn't answer any more.
  decline()
  const under = () => (below ? [makePage(below)] : [])
  return go(resolve(url), page => [...stack.slice(0, -1), ...under(), page])
}

/** Closes everything and starts over at a page. */
export const relaunch = (url: string) =>
  make(resolve(url), page => {
    for (const tab of tabs.values()) if (!stack.includes(tab)) void run(tab, 'unload')
    tabs.clear()
    return rootAt(page)
  })

/** Leaves the pages above the tabs. */
export const switchTab = (url: string) => go(url, rootAt)

/**
 * Leaves the pages on top that `passed` tells of, and stands at `url`: that is the page below them, or a new one in
 * their place.
 */
export async function leaveFor(url: string, passed: (page: Page) => boolean) {
  if (tabs.has(routeOf(url))) return switchTab(url)
  const kept = stack.slice(0, stack.findLastIndex(page => !passed(page)) + 1)
  if (kept.at(-1)?.url === url) back(stack.length - kept.length)
  else await go(url, page => [...kept, page])
}

function rootAt(page: Page) {
  if (page.window.tab) tabs.set(page.route, page)
  return [page]
}

/** Goes back by so many pages. With none below, a page gives way to the home tab. */
export function back(pages = 1) {
  if (stack.length > 1) backTo(Math.max(0, stack.length - 1 - pages), true)
  else if (!topPage()?.window.tab) void relaunch('/pages/index')
}

/** The phone's own way back has its own motion. */
function backTo(to: number, leaves = false) {
  const index = storage.get('corvex:lost')?.url === stack[to]!.url ? leaveLost(to) : to
  if (index < 0) return void relaunch('/pages/index')
  const page = stack[index]!
  const next = () => stack.slice(0, index + 1)
  if (!page.view) {
    // After a reload it takes a moment to come, and a second quick tap would still hit the page that is left.
    holdTaps()
    return void bring(page, next)
  }
  settle(next(), leaves)
}

/**
 * Who turns back from a login that was asked for goes on as a guest: nothing that was drawn for the last login stays. Pages
 * that need one would only ask for it again.
 */
function leaveLost(index: number) {
  storage.remove('corvex:lost')
  renewPages(page => page.renews)
  return stack.findLastIndex(({ window }, at) => at <= index && !window.login)
}

async function revive(page: Page) {
  if (page.view) return page.view
  const view = await loadPage(page.route)
  // Whoever was quick has asked for it before the list was here.
  Object.assign(page.window, { ...windows[page.route], ...page.window })
  return (page.view = view)
}

const isInSight = (page: Page) => page === topPage() || (topPage()?.window.overlay && page === stack.at(-2))

/** Forgets all that a page holds. It begins anew when it comes up, or at once where it shows. */
export function renewPage(page: Page) {
  const { view } = page
  if (!view) return
  if (page === shown) void run(page, 'hide')
  void run(page, 'unload')
  page.view = undefined
  if (isInSight(page)) void nextTick(() => (page.view ??= view))
}

const isTyped = (page: Page) => page.scroller?.querySelector('[placeholder]:not(:placeholder-shown)')

/** Somebody has signed in: pages below load again when they come up, unless something was typed there. */
export function renewPages(stays = (page: Page): unknown => page.renews || isTyped(page)) {
  for (const page of new Set([...stack, ...tabs.values()]))
    if (page !== topPage() && !stays(page)) renewPage(page)
}

/** After a reload the page below is asleep. Whoever has something to tell it wakes it first. */
export async function wakeBelow() {
  const page = stack.at(-2)
  if (!page || page.view) return
  await revive(page)
  await nextTick()
}

const isCovered = () => isAsking() || Boolean(topPage()?.layers.size)

/** Closes what lies over a page, the newest first. What can't be closed stays, and so does the page. */
export function uncover() {
  if (isAsking()) dismiss()
  else if (topPage()?.layers.size) [...topPage()!.layers].at(-1)!.close()
  else if (topPage()?.window.overlay) back()
}

const history = trail(stack, {
  back(to) {
    if (isCovered()) {
      uncover()
      void history.follow()
    } else if (to >= 0) backTo(to)
  },
  /** Whoever goes forward by several pages at once finds those between on the way back. */
  open(urls) {
    return go(urls.at(-1)!, page => [...stack, ...urls.slice(stack.length, -1).map(makePage), page])
  },
  covered: isCovered,
})
watch(isCovered, history.follow)

/** What is just closing has closed, and the browser has stepped back over it. */
export const settled = () => nextTick().then(history.follow)

/** The pages that the address and the browser's history tell of, if there are such. */
async function recall() {
  const urls = history.remembered()
  if (!urls.every(url => windows[routeOf(url)])) await listPages()
  const open = urls.map(makePage)
  const inSight = open.at(-1)!.window.overlay ? 2 : 1
  const views = await Promise.all(open.slice(-inSight).map(revive))
  if (views.every(Boolean)) return open
  tellMissing()
}

/** Who follows a link, or was far into the app, gets there as soon as the network lets them. */
async function arrive(): Promise<Page[] | undefined> {
  try {
    return await fetchPart(recall)
  } catch {
    tellLost()
    if (await isServed()) return
    await wait(3000)
    return arrive()
  }
}

/** Opens the pages that were open, or that a link leads to; home, when they can't be shown. */
export async function start(view: Component, window: PageWindow) {
  setHome(view, window)
  const slow = setTimeout(() => (loading.value = true), 150)
  const open = (await arrive()) ?? [makePage(`/${homeRoute}`)]
  clearTimeout(slow)
  loading.value = false
  await revive(open.at(-1)!)
  stack.push(...open)
  rootAt(open[0]!)
  history.resume()
}

document.addEventListener('visibilitychange', () => {
  if (document.hidden) hide()
  else if (topPage()) show(topPage()!)
})

/** Fetches the code behind a link while nothing else is to do. */
export const prefetch = (url: Link) => fetchLater(routeOf(resolve(url)))
