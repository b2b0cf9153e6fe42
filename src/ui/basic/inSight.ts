import { whileShown } from '@/platform/page'

/** For what moves by itself: runs only while the element can be seen, since phones work as hard for what nobody sees. */
export const whileInSight = (element: () => Element, begin: () => () => void) =>
  whileShown(() => {
    let end: (() => void) | undefined
    const stop = () => {
      end?.()
      end = undefined
    }
    const watcher = new IntersectionObserver(entries => {
      stop()
      if (entries.at(-1)!.isIntersecting) end = begin()
    })
    watcher.observe(element())
    return () => {
      watcher.disconnect()
      stop()
    }
  })
