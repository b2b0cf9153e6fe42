import type { World } from '..'
import { refuse } from '../../outcome'
import { payBackOvertaken } from '../levels/levels'
import { book } from '../money/ledger'
import { type Order, place } from '../orders/orders'
import { settleCovered } from '../orders/payments'
import { type Person, personById } from '../people/people'

/** What an order for software is about: its class, and where it is to be used. */
export interface SoftwareSubject {
  software: number
  region: string
}

/** What each class costs, and what it brings besides itself. */
const classes = [
  { id: 1, name: 'DovenaA类软件', price: '0.00', packet: 0, sets: 0 },
  { id: 2, name: 'DovenaB类软件', price: '800.00', packet: 160, sets: 0 },
  { id: 3, name: 'DovenaC类软件', price: '10000.00', packet: 2000, sets: 25 },
]

/** It is sold by the region. */
const regional = 3

const classById = (id: number) => classes.find(software => software.id === id)

/** Nobody goes back, or pays again for what they have. What waits to be paid for is the same order. */
export function orderSoftware(
  world: World,
  { id: user, marketing_level }: Person,
  wanted: number,
  region: string,
): Order {
  const { id, name, price } = classById(wanted) ?? refuse('软件不存在')
  if (marketing_level >= id) refuse(`您已经拥有${classById(marketing_level)!.name}`)
  if (id === regional && !region) refuse('请先选择地区')
  const waiting = world.orders.find(
    order =>
      order.type === 'business' &&
      order.user === user &&
      order.state === 'unpaid' &&
      order.about.software === id,
  )
  const about = { software: id, region }
  if (waiting) return Object.assign(waiting, { about })
  const order = place(world, {
    type: 'business',
    about,
    user,
    title: name,
    token: `software ${id}`,
    pay: { price },
  })
  if (!Number(price)) settleCovered(world, order)
  return order
}

export function grantSoftware(world: World, order: Order<'business'>) {
  const person = personById(world, order.user)!
  const { id, packet, sets } = classById(order.about.software)!
  if (person.marketing_level >= id)
    return payBackOvertaken(world, order, classById(person.marketing_level)!.name)
  person.marketing_level = id
  const gift = {
    user: person.id,
    kind: 'software',
    title: `${order.title}赠送`,
    ref: order.order_no,
  } as const
  if (packet) book(world, { ...gift, account: 'dz_redpacket', amount: packet })
  if (sets) book(world, { ...gift, account: 'business_num', amount: sets })
}
