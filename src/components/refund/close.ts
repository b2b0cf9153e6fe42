import { call, ok } from '@/platform/request'
import { refreshUser } from '@/store/user'

/** Gives the application up. */
export async function closeRefund(id: number) {
  const closed = ok(await call('GET /corvex/refund/closeRefund', { id }))
  if (closed) void refreshUser()
  return closed
}
