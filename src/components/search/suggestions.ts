import { reactive, ref, shallowRef } from 'vue'
import type { Data } from '@/api'
import { call } from '@/platform/request'

/** What the server thinks somebody is about to type. It is asked once they pause. */
export function useSuggestions() {
  const search = shallowRef<Data<'GET /corvex/common/search'>>({ categoryList: [], searchList: [] })
  /** Suggestions give way to what was searched for before. */
  const isHistory = ref(true)
  let latest = ''
  let pause: ReturnType<typeof setTimeout> | undefined

  function rest() {
    clearTimeout(pause)
    latest = ''
    isHistory.value = true
  }

  async function ask() {
    const text = latest
    const { code, data } = await call('GET /corvex/common/search', { search: text })
    if (code !== 1 || text !== latest) return
    search.value = { categoryList: data?.categoryList ?? [], searchList: data?.searchList ?? [] }
    if (Object.values(search.value).some(found => found.length)) isHistory.value = false
  }

  function typed(text: string) {
    if (!text) return rest()
    clearTimeout(pause)
    latest = text
    pause = setTimeout(ask, 200)
  }

  return reactive({ search, isHistory, typed, rest })
}
