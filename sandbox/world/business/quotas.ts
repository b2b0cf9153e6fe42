import type { World } from '..'
import { refuse } from '../../outcome'
import { tell } from '../chat/notices'
import { timeText } from '../clock'
import { levelById, raise } from '../levels/levels'
import { balance, book, movements } from '../money/ledger'
import { type Order, place } from '../orders/orders'
import { type Person, personById, personByMobile } from '../people/people'

/** What activating somebody makes of them. */
const granted = 3

/** A batch of quotas. */
const batch = { size: 50, price: '2500.00' }
export const batchPrice = batch.price

/** Refuses whoever has no quotas: they come with the largest membership, and with the last class of the software. */
export function mayActivate({ level_id, marketing_level }: Person) {
  if (level_id < 4 && marketing_level < 3) refuse('请先购买数店软件，享受数店服务商权益')
}

export const quotasLeft = (world: World, { id }: Person) => Number(balance(world, id, 'business_num'))

export function activate(world: World, giver: Person, mobile: string) {
  if (!mobile) refuse('请输入手机号')
  const person = personByMobile(world, mobile) ?? refuse('没有找到该手机号的用户')
  if (person.level_id >= granted) refuse(`该用户已经是${levelById(person.level_id).name}，无需激活`)
  if (!quotasLeft(world, giver)) refuse('激活名额已用完，请先购买')
  book(world, {
    ...{ user: giver.id, account: 'business_num', amount: -1 },
    ...{ kind: 'upgrade', title: '激活数商', ref: String(person.id) },
  })
  raise(world, person, granted)
  const { name } = levelById(granted)
  tell(
    world,
    person.id,
    'notice',
    `您已成为${name}`,
    `${giver.nickname}为您激活了${name}，每天领的红包更大。`,
  )
}

/** Whom somebody has activated, the latest first. */
export const activationsBy = (world: World, { id }: Person) =>
  movements(world, id, 'business_num')
    .filter(({ kind }) => kind === 'upgrade')
    .map(({ ref, createtime }) => {
      const { avatar = '', nickname = '' } = personById(world, Number(ref)) ?? {}
      return { user: { avatar, nickname }, createtime: timeText(createtime) }
    })

export function orderQuotas(world: World, { id: user }: Person): Order {
  const waiting = world.orders.find(
    order => order.type === 'buy_num' && order.user === user && order.state === 'unpaid',
  )
  const title = `${batch.size}个数商名额`
  return waiting ?? place(world, { type: 'buy_num', about: null, user, title, pay: { price: batch.price } })
}

export const grantQuotas = (world: World, { user, title, order_no: ref }: Order<'buy_num'>) =>
  book(world, { user, account: 'business_num', amount: batch.size, kind: 'recharge', title, ref })

/** What somebody has paid for quotas, the latest first. */
export const quotaPurchases = (world: World, { id }: Person) =>
  movements(world, id, 'business_num')
    .filter(({ kind }) => kind === 'recharge')
    .map(({ ref, before, after }) => {
      const { pay, since } = world.orders.find(({ order_no }) => order_no === ref)!
      return {
        order_sn: ref,
        money: pay.price,
        before_num: Number(before),
        after_num: Number(after),
        pay_time: timeText(since.paid),
      }
    })
