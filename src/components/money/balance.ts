import { bcadd } from '@/corvex'
import { call } from '@/platform/request'
import { setUserInfo, user } from '@/store/user'

// A payment service has the money before our server hears of it. Until then nobody's balance falls back.

let expected: { id: number; money: string; until: number } | undefined

export function addTopUp(amount: string) {
  const money = bcadd(user.money, amount)
  setUserInfo({ money })
  expected = { id: user.id, money, until: Date.now() + 5 * 60_000 }
}

/** Renews the balance of the user store. */
export async function loadBalance() {
  const { token } = user
  const reply = await call('POST /corvex/pay/getBalance', {})
  if (reply.code !== 1 || user.token !== token) return
  const waits = expected?.id === user.id && Date.now() < expected.until
  if (!waits || Number(reply.data) >= Number(expected!.money)) expected = undefined
  setUserInfo({ money: expected?.money ?? reply.data })
}

/** What the server says after it has changed the balance itself. */
export function setBalance(money: string) {
  expected = undefined
  setUserInfo({ money })
}
