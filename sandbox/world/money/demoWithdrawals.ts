/*
 * Sets up the demo member's past withdrawals and the ledger entries that match them. Each request
 * is drafted like a real one, then given its state and decision time. `withdrawn` reads
 * `world.withdrawals`, so the records must be in place before it runs. It builds the entries
 * itself instead of booking them, so no balance is checked here.
 */
import Big from 'big.js'
import type { World } from '..'
import { day, nextId, now } from '../clock'
import { demo } from '../people/demo'
import { personById } from '../people/people'
import type { Account, Entry } from './ledger'
import { draftWithdrawal, type Withdrawal } from './withdrawals'

/** What the member has asked to be paid out. */
const requests: (Pick<Withdrawal, 'total' | 'state' | 'reason'> & { daysAgo: number })[] = [
  { total: '100.00', state: 'successed', reason: '', daysAgo: 18 },
  { total: '50.00', state: 'rejected', reason: '收款账号与实名信息不符', daysAgo: 10 },
  { total: '30.00', state: 'created', reason: '', daysAgo: 0.4 },
]

export const seedWithdrawals = (world: World): Withdrawal[] =>
  requests.map(({ total, state, reason, daysAgo }) => {
    const createtime = Math.round(now(world) - daysAgo * day)
    return {
      ...draftWithdrawal(world, personById(world, demo.member)!, 'money', total, createtime),
      ...{ state, reason, donetime: state === 'created' ? 0 : createtime + 7200 },
    }
  })

/** What they have left in the books. */
export const withdrawn = (world: World) =>
  world.withdrawals.flatMap(
    ({ user, orderid: ref, to, total, fee, state, createtime, donetime }): Entry[] => {
      const entry = (account: Account, amount: string, time = createtime, title = '余额提现'): Entry => ({
        ...{ id: nextId(world), user, account, amount, kind: 'withdraw', title, ref },
        createtime: time,
      })
      const out = entry('money', `-${total}`)
      // A refused withdrawal comes back whole, so it has no fee entry: 50.00 out, then 50.00 in at
      // `donetime`.
      if (state === 'rejected') return [out, entry('money', total, donetime, '余额提现退回')]
      // 100.00 with a fee of 0.60 leaves 99.40, so the three entries below add up to zero.
      const received = Big(total).minus(fee).toFixed(2)
      return [
        out,
        entry('fee', fee),
        state === 'created' ? entry('withdrawing', received) : entry(to, received, donetime),
      ]
    },
  )
