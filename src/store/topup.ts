import { now } from '@/platform/clock'
import { storage } from '@/platform/storage'

// A payment service has the money before our server hears of it. Until then nobody's balance falls back.

const key = 'corvex:topup'

const expected = () => {
  const topUp = storage.get(key)
  return topUp && now() < topUp.until ? topUp : undefined
}

/** The balance has just grown from `known` to `money`, as far as this phone can tell. */
export const expectBalance = (known: string, money: string) =>
  storage.set(key, { before: expected()?.before ?? known, money, until: now() + 5 * 60_000 })

/** What the server says counts once it has moved, also for what was spent meanwhile. */
export function balanceFrom(told: string) {
  const topUp = expected()
  if (topUp && Number(told) === Number(topUp.before)) return topUp.money
  forgetTopUp()
  return told
}

export const forgetTopUp = () => storage.remove(key)
