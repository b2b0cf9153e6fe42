import type { RefundRow } from '@/api/refund'
import { ask } from '@/platform/feedback'
import { call } from '@/platform/request'
import { refreshUser } from '@/store/user'
import { hasMoved } from './move'

/** Gives the application up, for good. Tells whether that was granted, or nothing when the buyer thinks better of it. */
export async function closeRefund({ id, state }: Pick<RefundRow, 'id' | 'state'>) {
  const loss = state === 6 ? '退货已经寄出，关闭后将不会退款' : '已发货的商品，关闭后不能再次申请售后'
  const sure = { title: '关闭退款', content: `${loss}，确定关闭吗？`, confirmText: '确定关闭' }
  if (!(await ask({ ...sure, cancelText: '再想想' }))) return
  const closed = await hasMoved(id, 5, call('GET /corvex/refund/closeRefund', { id }))
  if (closed) void refreshUser()
  return closed
}
