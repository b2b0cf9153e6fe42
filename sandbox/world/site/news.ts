import Big from 'big.js'
import type { World } from '..'
import type { Subsidy, Winner } from '../../../src/api/home'
import { freeShop } from '../../../src/api/shop'
import { day, now } from '../clock'
import { findDocument } from './documents'
import { type Account, isGain } from '../money/ledger'
import { isPayout } from '../money/payouts'
import { personById } from '../people/people'
import { hasSeen } from '../seen'
import { merchantOf } from '../merchants/merchants'

// What the main pages tell of.

/** Full names are nobody's business. */
export function shown(world: World, user: number) {
  const { nickname, avatar } = personById(world, user)!
  return { nickname: `${[...nickname][0]}**`, avatar }
}

/** Where what people get for shopping arrives. */
const paidTo: Account[] = ['dz_redpacket', 'subsidy_score_money']

/** Who got what for shopping, the latest first. */
const gains = (world: World, account: Account) =>
  world.ledger
    .filter(entry => entry.account === account && entry.kind !== 'upgrade' && isGain(entry))
    .sort((a, b) => b.createtime - a.createtime)
    .map(({ user, amount, createtime }) => ({
      user: shown(world, user),
      amount: Big(amount).toFixed(2),
      createtime,
    }))

export const winners = (world: World, days = Infinity): Winner[] =>
  gains(world, 'dz_redpacket')
    .filter(({ createtime }) => createtime > now(world) - days * day)
    .slice(0, 20)
    .map(({ user, amount }) => ({ user, redpacket: amount }))

/** How many people have got something for shopping. */
export const countPaid = (world: World) =>
  new Set(
    world.ledger
      .filter(({ account, amount }) => paidTo.includes(account) && Number(amount) > 0)
      .map(({ user }) => user),
  ).size

export const subsidies = (world: World): Subsidy[] =>
  gains(world, 'subsidy_score_money').map(({ user, amount }) => ({
    user,
    redpacket: amount,
    text: `${user.nickname} 领到现金补贴${amount}元`,
  }))

/** What was exchanged in the free mall, the latest first. */
export const exchanges = (world: World) =>
  world.orders
    .filter(({ shop_id, since }) => shop_id === freeShop && since.paid)
    .sort((a, b) => b.since.paid! - a.since.paid!)
    .slice(0, 20)
    .map(({ user, rows }) => {
      const { nickname, avatar } = shown(world, user)
      return { avatar, desc: `${nickname} 刚兑换了${rows[0]!.title.split(' ')[0]}` }
    })

const opened = Date.UTC(2026, 0, 1) / 1000

/** Purchases all over the country: those on record, and one every nine seconds at the tills of the shops. */
export const countPurchases = (world: World) =>
  world.orders.filter(({ since }) => since.paid).length + Math.floor((now(world) - opened) / 9)

/** A document that everybody should read. */
export interface Announcement {
  /** The document's number. */
  id: number
  createtime: number
}

/** Publishes a document as news, also to those who have read it before. */
export function announce(world: World, id: number) {
  const isOther = (announcement: Announcement) => announcement.id !== id
  world.announcements = [...world.announcements.filter(isOther), { id, createtime: now(world) }]
  world.seen = world.seen.filter(({ what }) => what !== `announcement ${id}`)
}

/** What a person hasn't read, the latest first. Those who came later don't care. */
export const announcementsFor = (world: World, user: number) =>
  world.announcements
    .filter(({ createtime }) => createtime > personById(world, user)!.jointime)
    .filter(({ id }) => !hasSeen(world, user, `announcement ${id}`))
    .map(({ id }) => ({ id, title: findDocument(id)!.title }))
    .reverse()

/** What lies over the home tab once a day: an advert, or the invitation to a live room. */
export type Campaign = 'none' | 'advert' | 'live'

/** The latest message of a shop that the person neither read nor was told of. */
export const messageToTell = (world: World, user: number) =>
  world.messages.findLast(
    ({ id, from, to, read, withdrawn }) =>
      to === user && !read && !withdrawn && merchantOf(world, from) && !hasSeen(world, user, `message ${id}`),
  )

/** The latest extra for being active. */
export const activeBonus = (world: World, user: number) =>
  world.ledger.findLast(entry => entry.user === user && entry.kind === 'active')

/** Earns money but has no account that it can be paid out to. */
export const lacksAccount = (world: World, user: number) => {
  const { thirds } = personById(world, user)!
  return (
    !thirds.weixin &&
    !thirds.alipay &&
    world.ledger.some(entry => entry.user === user && (entry.kind === 'income' || isPayout(entry)))
  )
}
