import Big from 'big.js'
import type { World } from '..'
import type { Campaign } from '../../../src/api/bargain'
import { refuse } from '../../outcome'
import { merchantOf } from '../merchants/merchants'
import { storeById } from '../merchants/stores'
import { wantedAccount } from '../money/channels'
import type { Entry } from '../money/ledger'
import { payOut } from '../money/payouts'
import { type Person, personById } from '../people/people'
import { acceptInviter, canInvite } from '../people/relations'
import { see } from '../seen'

// Members have a red packet for their friends, and others come with orders. Each friend gets a part of it, its owner as
// much, and whoever has come alone so far is the owner's partner from then on. What was grabbed stands in the ledger.

/** The most that there can be in it for a friend. */
export const offer = '50.00'

export function ownerOf(world: World, code: string) {
  const { taker } = world.linkedPackets.find(packet => packet.code === code && !packet.amount) ?? {}
  return taker
    ? personById(world, taker)!
    : (world.people.find(({ level_id, linkCodes }) => level_id > 2 && linkCodes.packet === code) ??
        refuse('红包不存在或已失效'))
}

/** The store of a packet's owner, where friends may spend what they got. */
export const storeOf = (world: World, owner: number) =>
  storeById(world, merchantOf(world, owner)?.id ?? 0)?.id ?? 0

export const refOf = (campaign: Campaign, code: string) => `${campaign} ${code}`

/** What packets have brought to friends and owners: those of a campaign, or one of them. */
export const gains = (world: World, campaign: Campaign, code = '') =>
  world.ledger.filter(({ kind, ref }) => kind === 'redis' && ref.startsWith(refOf(campaign, code)))

/** Luck is fixed, as it is for every other packet here. */
export const partOf = (friend: number, owner: number) =>
  (0.88 + ((friend * 53 + owner * 31) % 97) / 12).toFixed(2)

export const gainTitles = { friend: '好友分享红包', owner: '好友抢红包收益' }

/** Yuan stay yuan: who has no account outside has them in the wallet. */
function accountFor(person: Person) {
  const account = wantedAccount(person)
  return account === 'wechat' || account === 'alipay' ? account : 'money'
}

export function grab(world: World, campaign: Campaign, friend: Person, code: string): Entry {
  const owner = ownerOf(world, code)
  if (owner === friend) refuse('这是您自己的红包，快分享给好友吧')
  const known = gains(world, campaign, code).find(({ user }) => user === friend.id)
  if (known) refuse(`您已抢过这个红包，${Big(known.amount).toFixed(2)}元已到账`)
  const amount = partOf(friend.id, owner.id)
  const pay = (person: Person, title: string) =>
    payOut(world, person.id, 'redis', amount, accountFor(person), { title, ref: refOf(campaign, code) })
  const part = pay(friend, gainTitles.friend)
  pay(owner, gainTitles.owner)
  see(world, friend.id, `payout ${part.id}`)
  if (canInvite(world, friend.id, owner.id)) acceptInviter(world, friend.id, owner.id)
  friend.level_id = Math.max(2, friend.level_id)
  return part
}
