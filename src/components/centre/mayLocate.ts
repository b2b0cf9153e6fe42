import { now } from '@/platform/clock'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'

const key = 'combinedNumber'

/** A number for this phone: when it first asked, and some luck. */
const makeNumber = () =>
  `${now()}${String(crypto.getRandomValues(new Uint16Array(1))[0]! % 10_000).padStart(4, '0')}`

/** The server says whether a phone is to be located. It is known by the same number from its first yes on. */
export async function mayLocate() {
  const number = storage.get(key) ?? makeNumber()
  const reply = await call('POST /index/getTimes', { key: number })
  if (reply.code !== 1 || !reply.data) return false
  storage.set(key, number)
  return true
}
