import { bcadd } from '@/corvex/sums'
import { call } from '@/platform/request'
import { balanceFrom, expectBalance, forgetTopUp } from '@/store/topup'
import { sameUser, setUserInfo, user } from '@/store/user'

/** `id` is who has paid: somebody else may use the app by now. */
export function addTopUp(id: number, amount: string) {
  if (user.id !== id) return
  const money = bcadd(user.money, amount)
  expectBalance(user.money, money)
  setUserInfo({ money })
}

/** Renews the balance of the user store, and tells it. */
export async function loadBalance() {
  const isSame = sameUser()
  const reply = await call('POST /corvex/pay/getBalance', {})
  if (reply.code !== 1 || !isSame()) return
  setUserInfo({ money: balanceFrom(reply.data) })
  return user.money
}

/** What the server says after it has changed the balance itself. */
export function setBalance(id: number, money: string) {
  if (user.id !== id) return
  forgetTopUp()
  setUserInfo({ money })
}
