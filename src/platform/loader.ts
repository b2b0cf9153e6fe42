import type { Component } from 'vue'
import type { PageWindow } from '@/pages'
import { idle, wait } from './wait'

export const homeRoute = 'pages/index'
let home: Component

declare global {
  interface Window {
    /** The pages that most links lead to: the document knows how their windows look. */
    linked?: Partial<Record<string, PageWindow>>
  }
}

/** How the pages' windows look. Home's is known at once, those of most others come with their list. */
export const windows: Partial<Record<string, PageWindow>> = { ...window.linked }

export function setHome(view: Component, window: PageWindow) {
  home = view
  windows[homeRoute] = window
}

/** The list of all pages but home. It grows with the app and comes after the first load. */
export async function listPages() {
  const { pages, views } = await import('@/views')
  Object.assign(windows, { ...pages, ...windows })
  return views
}

/** The code of a page, if there is such a page. */
export async function loadPage(route: string) {
  if (route === homeRoute) return home
  const views = window.linked?.[route] ? (await import('@/linked')).linked : await listPages()
  return (await views[`./${route}.vue`]?.())?.default
}

/** Pages that links lead to. The next one to fetch is the last: links of the newest page are there, and tabs. */
const linked: string[] = []
let isFetching = false

/** One at a time: all at once, they would stand in the way of the page that is tapped. */
async function fetchLinked() {
  if (isFetching) return
  isFetching = true
  await idle()
  const { drawIcons } = await import('@/views').catch(() => ({ drawIcons: undefined }))
  while (linked.length) {
    await idle()
    // Styles that got lost can't be read for their icons either. The next page comes all the same, not in the same dropout.
    await loadPage(linked.pop()!)
      .then(drawIcons)
      .catch(() => wait(1000))
  }
  isFetching = false
}

export function fetchLater(route: string) {
  if (!linked.includes(route)) linked.push(route)
  void fetchLinked()
}
