import { watch } from 'vue'
import { renewPage, type Page } from '@/platform/pages'
import { user } from '@/store/user'

/**
 * What a page holds belongs to whoever is signed in on it. A guest goes on with it after the login; anybody else finds the
 * page as if it had just been opened.
 */
export function useHolder(page: Page) {
  watch(
    () => page.view,
    () => (page.holder = user.id),
    { immediate: true, flush: 'sync' },
  )
  watch(
    () => user.id,
    id => {
      if (id && page.holder && page.holder !== id) renewPage(page)
      else page.holder ||= id
    },
  )
}
