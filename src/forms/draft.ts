import { watch, type Ref } from 'vue'
import { onUnload, usePage } from '@/platform/page'
import { parseJson } from '@/platform/url'
import { user } from '@/store/user'

/**
 * What was typed on a page that is only there for who has signed in: when the login ends in the middle, or the page starts
 * anew, the same person finds it again in this tab. Nobody else does, and it goes when the page is left.
 */
export function useDraft(fields: Ref[]) {
  const key = `corvex:draft ${usePage().url}`
  const { id } = user
  const draft = parseJson<{ id: number; values: unknown[] }>(sessionStorage.getItem(key) ?? '')
  if (draft?.id === id) fields.forEach((field, index) => (field.value = draft.values[index]))
  watch(fields, values => sessionStorage.setItem(key, JSON.stringify({ id, values })))
  onUnload(() => sessionStorage.removeItem(key))
}
