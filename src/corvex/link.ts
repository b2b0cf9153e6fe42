import type { ObjectDirective } from 'vue'
import { prefetch } from '@/platform/pages'
import { auth, to } from '.'

type Target = string | undefined

const targets = new WeakMap<HTMLElement, Target>()

/**
 * `v-to="'/pages/cart'"` opens a page on a tap, `v-to.auth` only for signed-in users. The page's code is fetched ahead
 * while nothing else is to do.
 */
export const vTo: ObjectDirective<HTMLElement, Target, 'auth'> = {
  mounted(element, { value, modifiers }) {
    targets.set(element, value)
    if (value) prefetch(value)
    if (!(element instanceof HTMLButtonElement)) element.setAttribute('role', 'link')
    element.addEventListener('click', () => void (modifiers.auth ? auth : to)(targets.get(element) ?? ''))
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
