import { parseJson } from './url'

/** What survives restarts: JSON values by key. */
export const storage = {
  get: <T>(key: string) => parseJson<T>(localStorage.getItem(key) ?? ''),
  /** A phone without room left keeps running on what it has in memory. */
  set(key: string, value: unknown) {
    try {
      localStorage.setItem(key, JSON.stringify(value))
    } catch (error) {
      console.warn('storage', key, error)
    }
  },
  remove(...keys: string[]) {
    for (const key of keys) localStorage.removeItem(key)
  },
  /** Forgets everything but what belongs to the phone rather than to its user. */
  clear() {
    for (const key of Object.keys(localStorage)) if (!lasting.has(key)) localStorage.removeItem(key)
  },
}

/** Keeps something until the day is over. */
export const setCache = (key: string, value: unknown) =>
  storage.set(key, { value, expireTime: new Date().setHours(23, 59, 59, 999) })

export function getCache<T>(key: string): T | undefined {
  const entry = storage.get<{ value: T; expireTime: number }>(key)
  if (entry && Date.now() < entry.expireTime) return entry.value
  storage.remove(key)
}

const lasting = new Set(['corvex:uuid', 'corvex:build', 'corvex:cart', 'corvex:paying'])

/** 32 hexadecimal digits that nobody can guess. */
export const randomId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')

/** The device identifier. */
export const uuid = () => {
  const known = storage.get<string>('corvex:uuid')
  if (known) return known
  const fresh = randomId()
  storage.set('corvex:uuid', fresh)
  return fresh
}
