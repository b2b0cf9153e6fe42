/*
 * Takes money from a balance or a store's takings to WeChat or Alipay, in two stages.
 * `askWithdrawal` checks a request and returns a draft without moving anything; `withdraw` then
 * books it and records it. Later either `approve` or `reject` settles it, once. Until then the
 * money lies in `withdrawing` and `fee`, and all entries of a withdrawal share its `orderid` as
 * their `ref`.
 */
import Big from 'big.js'
import type { World } from '..'
import type { PayoutAccount } from '../../../src/api/wallet'
import { refuse } from '../../outcome'
import { tell } from '../chat/notices'
import { nextId, now } from '../clock'
import type { Person } from '../people/people'
import { wantedAccount } from './channels'
import { type Account, balance, transfer, wholeFen } from './ledger'

/** Money on its way to an account outside. The platform looks at each before it goes. */
export interface Withdrawal {
  id: number
  orderid: string
  user: number
  /** One's own balance, or the takings of one's store. */
  from: 'money' | 'takings'
  to: 'wechat' | 'alipay'
  /** The account there. */
  account: string
  total: string
  /**
   * Part of `total`, not added to it: of 100.00 with a fee of 0.60, 99.40 arrives.
   */
  fee: string
  state: 'created' | 'successed' | 'rejected'
  /** Why it was refused. */
  reason: string
  createtime: number
  /** When it was decided. */
  donetime: number
}

/** Of each thousand. */
const feeRate = 6

const titles = { money: '余额提现', takings: '货款提现' }

/** Where a person wants it. */
function payoutAccount(person: Person): PayoutAccount | null {
  const { id, mobile, thirds } = person
  const accounts: Partial<Record<Account, PayoutAccount>> = {
    alipay: { id, bankCode: 'ALIPAY', bankName: '支付宝', cardCode: thirds.alipay?.account ?? mobile },
    wechat: { bankCode: 'WECHAT', bankName: '微信', cardCode: '' },
  }
  // Null when the wanted account is neither of these two, as with `green_point`.
  return accounts[wantedAccount(person)] ?? null
}

/** What can be withdrawn, and how. */
export const withdrawalForm = (world: World, person: Person, from: Withdrawal['from']) => ({
  money: balance(world, person.id, from),
  bank: payoutAccount(person),
  servicefee: feeRate,
})

/** The newest first. */
export const withdrawalsOf = (world: World, id: number, place: Withdrawal['from']) =>
  world.withdrawals.filter(({ user, from }) => user === id && from === place).toReversed()

const known = ({ orderid: ref, user, from }: Withdrawal) => ({
  user,
  kind: 'withdraw' as const,
  title: titles[from],
  ref,
})

export function draftWithdrawal(
  world: World,
  person: Person,
  from: Withdrawal['from'],
  amount: unknown,
  createtime = now(world),
): Withdrawal {
  // Account and amount are checked before an id is taken. The fee is rounded half up to whole fen:
  // 19.99 gives 0.11994, so 0.12, while 0.50 gives 0.00.
  const bank = payoutAccount(person) ?? refuse('请先绑定收款账号')
  const total = wholeFen(amount)
  const id = nextId(world)
  return {
    id,
    orderid: `TX${createtime}${id}`,
    user: person.id,
    from,
    to: bank.bankCode === 'ALIPAY' ? 'alipay' : 'wechat',
    account: bank.cardCode || person.thirds.weixin!.nickname,
    total: total.toFixed(2),
    fee: total.times(feeRate).div(1000).toFixed(2, Big.roundHalfUp),
    state: 'created',
    reason: '',
    createtime,
    donetime: 0,
  }
}

/** What somebody asks for, once it may be done. */
export function askWithdrawal(
  world: World,
  person: Person,
  from: Withdrawal['from'],
  { money, account_id }: { money: unknown; account_id: unknown },
) {
  const withdrawal = draftWithdrawal(world, person, from, money)
  // The WeChat account has no id, so its word stands in for one. This refuses a request made for
  // another account than the one that would now be paid.
  if (String(payoutAccount(person)?.id ?? 'wechat') !== String(account_id))
    refuse('收款账号已变更，请重新提交')
  const there = balance(world, person.id, from)
  if (Big(withdrawal.total).gt(there)) refuse(`提现金额不能超过 ${Number(there)} 元`)
  return withdrawal
}

/** The money leaves the balance at once. */
export function withdraw(world: World, withdrawal: Withdrawal) {
  const { from, total, fee } = withdrawal
  // The amounts must add up to zero, or `transfer` throws: -100.00, 99.40 and 0.60. The record is
  // added only after that, so a refused booking leaves none behind.
  transfer(world, known(withdrawal), { [from]: `-${total}`, withdrawing: Big(total).minus(fee), fee })
  world.withdrawals.push(withdrawal)
}

function decide(world: World, withdrawal: Withdrawal, state: Withdrawal['state']) {
  // Both decisions pass through here before they move money, so neither can follow the other.
  if (withdrawal.state !== 'created') refuse('提现已处理')
  withdrawal.state = state
  withdrawal.donetime = now(world)
}

export function approve(world: World, withdrawal: Withdrawal) {
  decide(world, withdrawal, 'successed')
  const { total, fee, to, user } = withdrawal
  // Only what was set aside in `withdrawing` goes out; the fee stays in its account.
  const amount = Big(total).minus(fee)
  transfer(world, known(withdrawal), { withdrawing: amount.neg(), [to]: amount })
  tell(world, user, 'notice', '提现成功', `您申请的提现 ￥${total} 已到账，实到 ￥${amount.toFixed(2)}。`)
}

/** Turns a withdrawal down: everything comes back, the fee as well. */
export function reject(world: World, withdrawal: Withdrawal, reason: string) {
  decide(world, withdrawal, 'rejected')
  withdrawal.reason = reason
  // For 100.00, 99.40 leaves `withdrawing` and 0.60 leaves `fee`, which together give back the
  // full total to where it came from.
  const { total, fee, from, user } = withdrawal
  const title = `${titles[from]}退回`
  transfer(
    world,
    { ...known(withdrawal), title },
    { withdrawing: Big(fee).minus(total), fee: Big(fee).neg(), [from]: total },
  )
  tell(world, user, 'notice', '提现未通过', `您申请的提现 ￥${total} 未通过，金额已退回。${reason}`)
}
