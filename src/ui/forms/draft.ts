import { onMounted, ref, type Ref, watch } from 'vue'
import { onPageScroll, usePage } from '@/platform/page'
import { stack, type Page } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { parseJson } from '@/platform/url'
import { user } from '@/store/user'

type Draft = [user: number, ...values: unknown[]]

const key = 'corvex:drafts'
const drafts = new WeakMap<Page, { user: number; fields: Ref[] }>()

/** Pages stand in the same places after the app has started anew. */
const placeOf = (page: Page) => `${stack.indexOf(page)} ${page.url}`

const left = parseJson<Record<string, Draft>>(sessionStorage.getItem(key) ?? '') ?? {}
const forget = () => sessionStorage.removeItem(key)
forget()

/** Whose login has ended by itself may come back to it, until somebody else is here. */
const mayReturn = (id: number) => !id || id === (user.id || storage.get('corvex:last'))

function keep() {
  const open = stack.flatMap((page): [string, Draft][] => {
    const place = placeOf(page)
    const draft = drafts.get(page)
    // After one reload pages may sleep until the next.
    const typed: Draft | undefined = draft
      ? [draft.user, ...draft.fields.map(({ value }) => value as unknown)]
      : left[place]
    return typed && mayReturn(typed[0]) ? [[place, typed]] : []
  })
  sessionStorage.setItem(key, JSON.stringify(Object.fromEntries(open)))
}
addEventListener('pagehide', keep)
// A phone that is short of memory ends what is out of sight without another word.
document.addEventListener('visibilitychange', () => (document.hidden ? keep() : forget()))

/**
 * For what is only there for who has signed in: when the login ends in the middle, or the app starts anew, the same person
 * finds again on the same page what they had typed. Nobody else does, and no other page. What a guest has typed belongs to
 * who signs in for it. Never give it passwords or codes.
 */
export function useDraft(fields: Ref[]) {
  const page = usePage()
  const place = placeOf(page)
  const before = drafts.get(page)
  const [owner, ...values] = before
    ? [before.user, ...before.fields.map(({ value }) => value as unknown)]
    : (left[place] ?? [])
  delete left[place]
  // An earlier build may have kept less.
  const known = owner === user.id || owner === 0 ? fields.slice(0, values.length) : []
  // JSON has kept what was missing as null.
  known.forEach((field, index) => (field.value = values[index] ?? undefined))
  const draft = { user: user.id, fields }
  drafts.set(page, draft)
  watch(
    () => user.id,
    id => (draft.user ||= id),
    { flush: 'sync' },
  )
}

/**
 * How far down a long form somebody is, for its draft: a phone that is short of memory starts the app anew behind the
 * camera, and they go on where they were.
 */
export function useDepth() {
  const page = usePage()
  const depth = ref(0)
  onPageScroll(top => (depth.value = top))
  onMounted(() => page.scroller?.scrollTo({ top: depth.value }))
  return depth
}
