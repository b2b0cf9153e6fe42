import type { World } from '..'
import { refuse } from '../../outcome'
import { nextId, now } from '../clock'
import { book } from '../money/ledger'
import { randomCode } from '../random'

/** A red packet that a link leads to. Whoever opens it first has it. */
export interface LinkedPacket {
  id: number
  /** What the link says. */
  code: string
  /** Nothing for the packet of an order, which is shared with friends. */
  amount: string
  /** Who has it, or 0. */
  taker: number
}

export function wrap(world: World, amount: string, code = randomCode()) {
  const packet: LinkedPacket = { id: nextId(world), code, amount, taker: 0 }
  world.linkedPackets.push(packet)
  return packet
}

/** Opened again by the same person, it is still theirs, and brings nothing more. */
export function openPacket(world: World, user: number, code: string, ofOrder = false) {
  const packet =
    world.linkedPackets.find(packet => packet.code === code && !packet.amount === ofOrder) ??
    refuse('红包不存在或已失效')
  if (packet.taker === user) return packet
  if (packet.taker) refuse('手慢了，红包已被领走')
  packet.taker = user
  if (packet.amount)
    book(world, {
      user,
      account: 'dz_redpacket',
      amount: packet.amount,
      kind: 'redpacket',
      title: '好友分享红包',
      ref: `${now(world)}${packet.id}`,
    })
  return packet
}

/** The pages that links to a packet lead to. */
export const linkedPages = (code: string, isMoney = true) =>
  isMoney
    ? [
        `/#/pages/openRed/index?id=${code}`,
        `/#/pages/openRed/index1?id=${code}`,
        `/#/pages/ReceiveRedEnvelopes?code=${code}`,
      ]
    : ['', '1'].map(copy => `/#/pages/shareorder/orderopenRed/orderopenRed${copy}?id=${code}`)
