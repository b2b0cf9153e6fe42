import type { World } from '..'
import { refuse } from '../../outcome'
import { isBillUnderway } from '../bills/bills'
import { isSettled } from '../counter/sales'
import { withdraw } from '../find/posts'
import { merchantOf } from '../merchants/merchants'
import { move } from '../orders/orders'
import { isOpen } from '../refunds/refunds'
import { formerName, namesOf, newcomer, type Person } from './people'

type Own = { user: number }

/** What would go to nobody if somebody left now, and what they read of it. Each ends, by itself or by what they can do. */
const ties: [reason: string, holds: (world: World, isOwn: (row: Own) => boolean, user: number) => unknown][] =
  [
    ['您名下还有店铺，请先联系客服关店', (world, _, user) => merchantOf(world, user)],
    [
      '您有提现正在处理，请在到账后再注销',
      ({ withdrawals }, isOwn) => withdrawals.some(row => isOwn(row) && row.state === 'created'),
    ],
    [
      '您有支付正在确认，请稍后再注销',
      ({ payments, sales }, isOwn) =>
        payments.some(payment => isOwn(payment) && payment.state === 'taken') ||
        sales.some(sale => isOwn(sale) && isSettled(sale) && !sale.rewarded),
    ],
    [
      '您有拼团正在进行，请在成团或退款后再注销',
      ({ orders }, isOwn) => orders.some(order => isOwn(order) && order.state === 'gathering'),
    ],
    [
      '您有订单等待发货或自提，请在发货、提货或退款后再注销',
      ({ orders }, isOwn) => orders.some(order => isOwn(order) && order.state === 'paid'),
    ],
    [
      '您有话费或电费正在充值，请在到账或退款后再注销',
      ({ orders }, isOwn) => orders.some(order => isOwn(order) && isBillUnderway(order)),
    ],
    [
      '您有售后正在处理，请在退款完成或撤销申请后再注销',
      ({ refunds }, isOwn) => refunds.some(refund => isOwn(refund) && isOpen(refund)),
    ],
  ]

/**
 * An account ends for good, once nothing is on its way to it. What others did with this person stays theirs, without a
 * name.
 */
export function leave(world: World, person: Person) {
  const { id, jointime } = person
  const isOwn = ({ user }: Own) => user === id
  const reasons = ties.filter(([, holds]) => holds(world, isOwn, id)).map(([reason]) => reason)
  if (reasons.length) refuse(reasons.join('\n'))
  // Another phone may be about to pay, and goods that were kept would earn something yet.
  for (const order of world.orders.filter(isOwn)) {
    if (order.state === 'unpaid') move(world, order, 'closed')
    order.rewarded = true
  }
  for (const sale of world.sales) if (isOwn(sale) && sale.state === 'open') sale.state = 'closed'
  world.farewells.push(...namesOf(person))
  Object.assign(person, newcomer(id, '', jointime), { nickname: formerName })
  const isOther = (row: Own) => !isOwn(row)
  world.sessions = world.sessions.filter(isOther)
  world.addresses = world.addresses.filter(isOther)
  world.ledger = world.ledger.filter(isOther)
  world.registrations = world.registrations.filter(isOther)
  world.entries = world.entries.filter(isOther)
  world.backOffices = world.backOffices.filter(isOther)
  world.relations = world.relations.filter(({ from, to }) => from !== id && to !== id)
  world.linkedPackets = world.linkedPackets.filter(({ taker }) => taker !== id)
  for (const merchant of world.merchants) merchant.staff = merchant.staff.filter(clerk => clerk !== id)
  for (const post of world.posts.filter(isOwn)) withdraw(world, post)
}
