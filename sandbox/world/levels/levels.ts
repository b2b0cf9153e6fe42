import type { World } from '..'
import type { Level } from '../../../src/api/level'
import { refuse } from '../../outcome'
import { tell } from '../chat/notices'
import type { Order } from '../orders/orders'
import { place } from '../orders/orders'
import { refund, settleCovered } from '../orders/payments'
import { type Person, personById } from '../people/people'

/** What an order for a level is about. */
export interface LevelSubject {
  level: number
}

const media = (name: string, film = name) => ({
  video: `/demo/video/${film}.mp4`,
  cover_image: `/demo/cover/${name}.svg`,
  image: `/demo/brochure/${name}.svg`,
})

/** Everybody begins at 1. What costs nothing isn't for sale. */
export const levels: Level[] = [
  { id: 2, name: '消费合伙人', price: '0.00', ...media('member') },
  { id: 3, name: '数商VIP', price: '99.00', ...media('member') },
  { id: 4, name: '数店SVIP', price: '299.00', ...media('software', 'merchant') },
]

/** The page that sells them takes points for the second, so it stands there once more for whoever pays with money. */
const [, vip, svip] = levels
export const onSale = [vip!, svip!, svip!]

export const levelById = (id: number) => levels.find(level => level.id === id)!

/** Who has just registered as a member gets this level as a gift, once. */
export const giftLevel = 3

export const awaitsGift = (world: World, { id }: Person) => world.levelGifts.includes(id)

export const levelOrders = (world: World, user: number): Order<'level'>[] =>
  world.orders.filter((order): order is Order<'level'> => order.type === 'level' && order.user === user)

/** Nobody buys what they have. */
export function mayRise({ level_id }: Person, level: number) {
  if (level_id >= level) refuse(`您已经是${levelById(level_id).name}`)
}

/** Somebody who asks again, on this phone or another one, gets the order that still waits to be paid. */
export function orderLevel(world: World, person: Person, wanted: number) {
  const { id: user } = person
  const { id: level, name, price } = onSale.find(({ id }) => id === wanted) ?? refuse('会员等级不存在')
  mayRise(person, level)
  const isGift = level === giftLevel && awaitsGift(world, person)
  const waiting = levelOrders(world, user).find(
    ({ about, state }) => about.level === level && state === 'unpaid',
  )
  if (waiting && !isGift) return waiting
  const order = place(world, {
    type: 'level',
    about: { level },
    user,
    title: `开通${name}`,
    token: isGift ? 'gift' : '',
    pay: { price: isGift ? '0.00' : price },
  })
  if (isGift) settleCovered(world, order)
  return order
}

export function raise(world: World, person: Person, level: number) {
  person.level_id = level
  world.levelGifts = world.levelGifts.filter(user => user !== person.id)
}

export function rise(world: World, order: Order<'level'>) {
  const person = personById(world, order.user)!
  const { level } = order.about
  if (person.level_id < level) raise(world, person, level)
  else payBackOvertaken(world, order, levelById(person.level_id).name)
}

/** Whoever has got as far in another way meanwhile has paid for nothing, and gets the money back. */
export function payBackOvertaken(world: World, order: Order, reached: string) {
  refund(world, order)
  const content = `您已经拥有${reached}，${order.title}的款项已原路退回。`
  tell(world, order.user, 'notice', '订单已退款', content)
}
