import { expect, test } from 'vitest'
import { createApp, defineComponent, effectScope, h, nextTick, ref, shallowReactive } from 'vue'
import { stack, type Page } from '@/platform/pages'
import { login, signOut } from '@/store/user'
import { useHolder } from './holder'

const form = defineComponent({
  setup(_, { expose }) {
    const typed = ref('')
    expose({ typed })
    return () => h('p', typed.value)
  },
})

/** Each comes in after the login before has ended; 0 is a guest. */
const enter = async (id: number) => {
  signOut()
  await nextTick()
  if (id) login({ id, token: `T${id}` } as never)
  await nextTick()
  await nextTick()
}

test.each([
  ['who signs in for it', [0, 1], true],
  ['the same person after a new login', [1, 1], true],
  ['somebody else', [1, 2], false],
  ['somebody else who comes after a guest', [1, 0, 2], false],
  ['the second one to sign in for it', [0, 1, 2], false],
])('%s finds what was typed on a page, or nothing', async (_, [first, ...others], isKept) => {
  const hooks = { hide: new Set(), unload: new Set() }
  const page = shallowReactive({ view: form, window: {}, layers: new Set(), hooks }) as unknown as Page
  stack.splice(0, stack.length, page)
  await enter(first!)
  const scope = effectScope()
  scope.run(() => useHolder(page))
  const app = createApp(
    () => page.view && h(page.view, { ref: (view: unknown) => void (page.exposed = view as object) }),
  )
  app.mount(document.createElement('div'))
  const field = () => page.exposed as { typed: string }
  field().typed = '800004'
  for (const id of others) await enter(id)
  expect(field().typed).toBe(isKept ? '800004' : '')
  app.unmount()
  scope.stop()
})
