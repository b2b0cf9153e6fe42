import type { Ref } from 'vue'
import { usePage } from '@/platform/page'
import { stack, type Page } from '@/platform/pages'
import { parseJson } from '@/platform/url'
import { user } from '@/store/user'

type Draft = [user: number, ...values: unknown[]]

const key = 'corvex:drafts'
const drafts = new WeakMap<Page, { user: number; fields: Ref[] }>()

/** Pages stand in the same places after the app has started anew. */
const placeOf = (page: Page) => `${stack.indexOf(page)} ${page.url}`

const left = parseJson<Record<string, Draft>>(sessionStorage.getItem(key) ?? '') ?? {}
sessionStorage.removeItem(key)

addEventListener('pagehide', () => {
  const open = stack.flatMap((page): [string, Draft][] => {
    const draft = drafts.get(page)
    return draft ? [[placeOf(page), [draft.user, ...draft.fields.map(({ value }) => value as unknown)]]] : []
  })
  sessionStorage.setItem(key, JSON.stringify(Object.fromEntries(open)))
})

/**
 * For what is only there for who has signed in: when the login ends in the middle, or the app starts anew, the same person
 * finds again on the same page what they had typed. Nobody else does, and no other page.
 */
export function useDraft(fields: Ref[]) {
  const page = usePage()
  const place = placeOf(page)
  const before = drafts.get(page)
  const [owner, ...values] = before
    ? [before.user, ...before.fields.map(({ value }) => value as unknown)]
    : (left[place] ?? [])
  delete left[place]
  if (owner === user.id) fields.forEach((field, index) => (field.value = values[index]))
  drafts.set(page, { user: user.id, fields })
}
