import { msg, toLogin } from '@/corvex'
import { wasDone } from '@/ui/forms/surely'
import { call } from '@/platform/request'
import { countBadge } from '@/store/statistics'
import { refreshUser, user } from '@/store/user'

/** Claims a coupon for the user; answers the number under which they hold it, or nothing when it was refused. */
export async function claimCoupon(id: number) {
  if (!user.isLogin) return void toLogin()
  const asked = call('POST /corvex/coupon/receive', { id })
  const held = await wasDone(asked, async () => {
    const found = await call('GET /corvex/coupon/apply', { id: String(id), page: 1 })
    return found.code === 1 && found.data.coupon.state
  })
  if (!held) return
  const reply = await asked
  if (reply.code !== 1) {
    void refreshUser()
    msg('领取成功')
    return id
  }
  countBadge('coupon', true)
  msg(reply.data.msg)
  return reply.data.id
}
