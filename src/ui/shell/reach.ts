import { run, type Page } from '@/platform/pages'

/** Tells the page once each time its end comes near. */
export function useReach(page: Page) {
  let near = false
  return () => {
    const { scrollHeight, scrollTop, clientHeight } = page.scroller!
    const before = near
    near = scrollHeight - scrollTop - clientHeight <= (page.window.reach ?? 50)
    if (near && !before) void run(page, 'bottom')
  }
}
