import { storage } from '@/platform/storage'

/** What the server can be asked for again. */
const isSpare = (key: string) => /^corvex:(answer |adverts$)/.test(key)

const spare = () => Object.keys(localStorage).filter(isSpare)

export const cacheSize = () =>
  spare().reduce((sum, key) => sum + new Blob([key, localStorage.getItem(key) ?? '']).size, 0)

/** The draft of a company that wants to sell here goes as well. */
export function clearCache() {
  for (const key of [...spare(), 'ruzhu_data']) localStorage.removeItem(key)
}

/** A size in bytes, exact enough to see that it has changed. */
export function sizeText(bytes: number) {
  const size = Math.floor(bytes)
  const step = [1024, 1024 ** 2, 1024 ** 3].filter(limit => size >= limit).length
  return `${step ? (size / 1024 ** step).toFixed(2) : size} ${['B', 'KB', 'MB', 'GB'][step]}`
}

/** Clears all that the phone keeps of whoever used the app, and of what they did here. Only the app itself stays. */
export function forgetAll() {
  storage.clear(key => key === 'corvex:build')
  sessionStorage.clear()
}
