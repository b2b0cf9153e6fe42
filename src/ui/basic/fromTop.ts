import { usePage } from '@/platform/page'

/**
 * A row of tabs that stays in sight is tapped from far down, too: what it shows then is read from its top. The page only goes
 * back as far as the row stays where it is.
 */
export function useFromTop() {
  const page = usePage()

  return ({ currentTarget }: Event) => {
    const row = currentTarget as HTMLElement
    if (getComputedStyle(row).position !== 'sticky') return
    const { top } = row.getBoundingClientRect()
    row.style.setProperty('position', 'static', 'important')
    const own = row.getBoundingClientRect().top
    row.style.removeProperty('position')
    page.scroller?.scrollBy({ top: Math.min(0, own - top) })
  }
}
