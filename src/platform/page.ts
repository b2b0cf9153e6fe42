import { inject, onMounted, onUnmounted, provide, type InjectionKey, type Ref } from 'vue'
import { isShown, topPage, type Moment, type Page } from './pages'

const key: InjectionKey<Page> = Symbol('page')

export const providePage = (page: Page) => provide(key, page)

/** Notes what stands on the screen for a page. */
export const stand = (page: Page, scroller: HTMLElement | null, exposed: object | null) =>
  Object.assign(page, { scroller: scroller ?? undefined, exposed: exposed ?? undefined })

/** The page that the calling component stands on; `K` names the query values that it reads. */
export const usePage = <K extends string>() => inject(key) as Page & { query: Partial<Record<K, string>> }

/** Is the page still on top? What a late answer opens would otherwise lie over whatever is there by now. */
export function useOnTop() {
  const page = usePage()
  return () => page === topPage()
}

const hook = (moment: Moment) => (act: () => unknown) => {
  const { hooks } = usePage()
  hooks[moment].add(act)
  onUnmounted(() => hooks[moment].delete(act))
}

export const onShow = hook('show')
/** Also runs when the page closes, before `onUnload`. */
export const onHide = hook('hide')
export const onUnload = hook('unload')
/** The pull ends when what the hook returns has settled. */
export const onPullDownRefresh = hook('refresh')
export const onReachBottom = hook('bottom')
/** When the back button of the phone or the browser would leave the page: what returns true holds it. */
export const onBackPress = hook('back')

/** The back button first closes what is open on a page: a sheet, a menu. */
export function closeOnBack(open: Ref<boolean | undefined>) {
  const close = () => {
    const wasOpen = open.value
    open.value = false
    return wasOpen
  }
  // What lies over all pages stands on none.
  if (inject(key, undefined)) onBackPress(close)
}

/** Tells how far the page is scrolled, in px. */
export function onPageScroll(act: (top: number) => void) {
  const page = usePage()
  const tell = () => act(page.scroller!.scrollTop)
  onMounted(() => {
    const { scroller } = page
    scroller!.addEventListener('scroll', tell, { passive: true })
    onUnmounted(() => scroller!.removeEventListener('scroll', tell))
  })
}

/** Runs only while the page is shown: begins at each show, and ends at each hide by what it returned. */
export function whileShown(begin: () => () => void) {
  const page = usePage()
  let end: (() => void) | undefined
  const start = () => void (end ??= begin())
  const stop = () => {
    end?.()
    end = undefined
  }
  onShow(start)
  onHide(stop)
  // A part of the page may come later than the page, and go before it.
  onMounted(() => isShown(page) && start())
  onUnmounted(stop)
}
