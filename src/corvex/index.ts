// What nearly every page needs, behind one short name each.

import { copyText } from '@/platform/clipboard'
import { toast } from '@/platform/feedback'
import { back, stack, switchTab, topPage, type Page } from '@/platform/pages'
import { settings, type Settings } from '@/settings'

export { back }
export * from './links'
export * from './money'
export * from './pictures'
export * from './formats'

/**
 * The page right below, with what it exposes. Ask for it before going back. After a reload a page below may still be
 * asleep and expose nothing: it loads afresh when it comes up, or `wakeBelow` wakes it to be told.
 */
export function prePage<T extends object>(): (Pick<Page, 'route' | 'query'> & Partial<T>) | undefined {
  const page = stack.at(-2)
  return page && Object.assign(Object.create(page.exposed ?? null), { route: page.route, query: page.query })
}

export const msg = (text: string, duration?: number) => toast(text, { duration })

/** Sets the title of the page on top, and the colours of its bar. */
export function title(text: string, colours: { frontColor?: string; backgroundColor?: string } = {}) {
  const page = topPage()
  if (!page) return
  page.window.title = text
  if (colours.frontColor) page.window.front = colours.frontColor
  if (colours.backgroundColor) page.window.back = colours.backgroundColor
}

export const copy = async (text: string) =>
  (await copyText(text))
    ? toast('复制成功', { icon: 'success', duration: 1500 })
    : toast('复制失败，请长按文字复制')

export const phone = (number: string) => {
  location.href = `tel:${number.replace(/[^\d+-]/g, '')}`
}

/** One of the settings, by its name. Nothing asks for them like that so far. */
export const config = <K extends keyof Settings>(key: K) => settings[key]

/** Sizes of the screen in px; `height` is that of a title bar with the status bar above it. Nothing asks for them so far. */
export function crvxsys() {
  const frame = document.querySelector<HTMLElement>('.frame')!
  const top = parseFloat(getComputedStyle(frame).getPropertyValue('--bar-top')) || 0
  return {
    top,
    height: top + 44,
    windowHeight: frame.clientHeight,
    windowBottom: 0,
    screenWidth: frame.clientWidth,
    screenHeight: frame.clientHeight,
    model: navigator.userAgent.match(/\(([^)]*)\)/)?.[1] ?? '',
  }
}

export { switchTab }
