import type { ObjectDirective } from 'vue'
import type { Link } from '@/pages'
import { prefetch } from '@/platform/pages'
import { auth, to } from '.'

const targets = new WeakMap<HTMLElement, Link | undefined>()

/**
 * `v-to="'/pages/cart'"` opens a page on a tap, `v-to.auth` only for signed-in users. The page's code is fetched ahead
 * while nothing else is to do.
 */
export const vTo: ObjectDirective<HTMLElement, Link | undefined, 'auth'> = {
  mounted(element, { value, modifiers }) {
    targets.set(element, value)
    if (value) prefetch(value)
    if (!(element instanceof HTMLButtonElement)) element.setAttribute('role', 'link')
    element.addEventListener('click', () => {
      const link = targets.get(element)
      if (link) void (modifiers.auth ? auth : to)(link)
    })
  },
  updated(element, { value }) {
    targets.set(element, value)
  },
}

declare module 'vue' {
  interface GlobalDirectives {
    vTo: typeof vTo
  }
}
