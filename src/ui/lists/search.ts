import { ref } from 'vue'

/**
 * What a list is searched for: `const { typed, sought, search } = useSearch(() => list.restart())`, and `typed` is the model
 * of a `<SearchForm @search="search">`. The list answers what was `sought` last, while the next words are being typed.
 */
export function useSearch(restart: () => unknown) {
  const typed = ref('')
  const sought = ref('')
  function search() {
    sought.value = typed.value.trim()
    return restart()
  }
  return { typed, sought, search }
}
