import { bcadd } from '@/corvex/sums'
import { call } from '@/platform/request'
import { sameUser, setUserInfo, user } from '@/store/user'

// A payment service has the money before our server hears of it. Until then nobody's balance falls back.

let expected: { id: number; before: string; money: string; until: number } | undefined

const waits = () => expected?.id === user.id && Date.now() < expected.until

/** `id` is who has paid: somebody else may use the app by now. */
export function addTopUp(id: number, amount: string) {
  if (user.id !== id) return
  const before = waits() ? expected!.before : user.money
  const money = bcadd(user.money, amount)
  setUserInfo({ money })
  expected = { id, before, money, until: Date.now() + 5 * 60_000 }
}

/** Renews the balance of the user store, and tells it. */
export async function loadBalance() {
  const isSame = sameUser()
  const reply = await call('POST /corvex/pay/getBalance', {})
  if (reply.code !== 1 || !isSame()) return
  // Once it has moved, the server knows better, also of what was spent meanwhile.
  if (!waits() || Number(reply.data) !== Number(expected!.before)) expected = undefined
  setUserInfo({ money: expected?.money ?? reply.data })
  return user.money
}

/** What the server says after it has changed the balance itself. */
export function setBalance(id: number, money: string) {
  if (user.id !== id) return
  expected = undefined
  setUserInfo({ money })
}
