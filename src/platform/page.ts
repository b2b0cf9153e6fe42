import { inject, onMounted, onUnmounted, provide, watch, type InjectionKey, type Ref } from 'vue'
import { holdTaps } from './motion'
import { isShown, topPage, type Moment, type Page } from './pages'
import { parseQuery } from './url'
import { wait } from './wait'

const key: InjectionKey<Page> = Symbol('page')

export const providePage = (page: Page) => provide(key, page)

/** Notes what stands on the screen for a page. */
export const stand = (page: Page, scroller: HTMLElement | null, exposed: object | null) =>
  Object.assign(page, { scroller: scroller ?? undefined, exposed: exposed ?? undefined })

/** The page that the calling component stands on; `K` names the query values that it reads. */
export const usePage = <K extends string>() => inject(key) as Page & { query: Partial<Record<K, string>> }

/** The same values for what others open: printed codes and payment services write them on either side of the "#". */
export const useOutsideQuery = <K extends string>(): Partial<Record<K, string>> => ({
  ...parseQuery(location.search.slice(1)),
  ...usePage<K>().query,
})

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

const onEveryShow = hook('show')
/** A part of the page may come later than the page: for it that is the first show. */
export function onShow(act: () => unknown) {
  const page = usePage()
  onEveryShow(act)
  onMounted(() => isShown(page) && act())
}
/** Runs when another page covers this one, and when it closes, before `onUnload`. */
export const onHide = hook('hide')
export const onUnload = hook('unload')
/** Runs when the page is pulled down. That ends once what the hook returns has settled. */
export const onPullDownRefresh = hook('refresh')
export const onReachBottom = hook('bottom')

/** Runs within a minute after a day has begun while people look. */
export const onDay = hook('day')
/** For questions: asks at every visit, and again where a day begins while people look. */
export function onVisit(ask: () => unknown) {
  onShow(ask)
  onDay(ask)
}

/** The back button first closes what is open on a page: a sheet, a menu. What `close` leaves open holds the page. */
export function onBackPress(isOpen: () => unknown, close: () => unknown) {
  // What lies over all pages stands on none.
  const layers = inject(key, undefined)?.layers
  if (!layers) return
  const layer = { close }
  watch(isOpen, open => void (open ? layers.add(layer) : layers.delete(layer)), {
    immediate: true,
    flush: 'sync',
  })
  onUnmounted(() => layers.delete(layer))
}

/** Asks whoever turns back, by the phone's button or by that of the title bar. `back()` leaves all the same. */
export function onLeave(act: () => unknown) {
  usePage().leave = act
  onBackPress(() => true, act)
}

/** For what opens over the page: the back button closes it first. */
export function closeOnBack(open: Ref<boolean | undefined>) {
  onBackPress(
    () => open.value,
    () => (open.value = false),
  )
  // Where its code comes late, it is open from the start.
  watch(open, (open, before) => (open || before) && holdTaps(), { flush: 'sync', immediate: true })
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
  let end: (() => void) | undefined
  const start = () => void (end ??= begin())
  const stop = () => {
    end?.()
    end = undefined
  }
  onShow(start)
  onHide(stop)
  // A part of the page may go before it.
  onUnmounted(stop)
}

/**
 * Does something again and again, every so many ms, while the page is shown. On a slow network the next question waits
 * for the answer to the last one, which it would drop, but not for ever.
 */
export function repeatWhileShown(act: () => unknown, pause: number) {
  let isBusy = false
  async function repeat() {
    if (isBusy) return
    isBusy = true
    try {
      await Promise.race([act(), wait(4 * pause)])
    } finally {
      isBusy = false
    }
  }
  whileShown(() => {
    const timer = setInterval(repeat, pause)
    return () => clearInterval(timer)
  })
}
