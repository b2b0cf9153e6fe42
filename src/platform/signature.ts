import { md5 } from './md5'

// The app signs with this and the sandbox checks with it: both must write the same text.

/** A copy with its keys in ascending order. */
export const ksort = (fields: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(fields).sort(([a], [b]) => (a < b ? -1 : a > b ? 1 : 0)))

/** Nested values go as JSON; a value that JSON leaves out is left out here too. */
export const parseParams = (fields: Record<string, unknown>) =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => `${key}=${typeof value === 'object' ? JSON.stringify(value) : value}`)
    .join('&')

export const appKey = (socketurl: string, suffix: string) => md5(socketurl + suffix)

export const sign = (path: string, data: unknown, key: string) => {
  const fields = typeof data === 'object' && data !== null && !Array.isArray(data) ? data : {}
  return md5(`/api${path}?${parseParams(ksort({ ...fields, appKey: key }))}`)
}
