import { storage } from '@/platform/storage'

const key = 'search:history'

/** What was searched for on this phone, the latest first. */
export const searchHistory = () => storage.get(key) ?? []

export const keepSearch = (keywords: string) =>
  storage.set(key, [{ keywords }, ...searchHistory().filter(entry => entry.keywords !== keywords)])

export const forgetSearches = () => storage.remove(key)
