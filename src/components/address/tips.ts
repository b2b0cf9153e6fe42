import { callUrl } from '@/platform/request'
import { settings } from '@/settings'

interface Tip {
  name: string
  /** Not a text when the place has no street. */
  address: unknown
}

/** Streets and buildings that the map service knows for what was typed. Without a key or an answer there are none. */
export async function findPlaces(words: string, { city, district }: { city: string; district: string }) {
  if (!settings.amapkey || words.trim().length < 2) return []
  const { res } = await callUrl(settings.amapurl, {
    data: { key: settings.amapkey, keywords: district + words, city, citylimit: true },
  })
  const { tips = [] } = (res ?? {}) as { tips?: Tip[] }
  return tips.slice(0, 5).map(({ name, address }) => ({
    name,
    street: typeof address === 'string' ? address : '',
  }))
}
