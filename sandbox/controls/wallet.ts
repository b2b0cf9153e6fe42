import { refuse } from '../outcome'
import type { World } from '../world'
import { approve, reject, type Withdrawal } from '../world/money/withdrawals'
import { deed } from './deed'

/** The withdrawal of this number, or the oldest that waits. */
const withdrawalOf = (world: World, id: number | null): Withdrawal =>
  world.withdrawals.find(row => (id ? row.id === id : row.state === 'created')) ?? refuse('没有待审核的提现')

export const walletDeeds = {
  approveWithdrawal: deed('提现打款', { id: null as number | null }, (world, { id }) =>
    approve(world, withdrawalOf(world, id)),
  ),
  rejectWithdrawal: deed(
    '驳回提现，金额退回',
    { id: null as number | null, reason: '收款账号信息有误' },
    (world, { id, reason }) => reject(world, withdrawalOf(world, id), reason),
  ),
}
