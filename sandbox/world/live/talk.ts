import type { World } from '..'
import type { LiveFrame } from '../../../src/api/frames'
import { deliver } from '../../connections'
import { personById } from '../people/people'
import { audience, type Room, roomGoods } from './lives'
import { give } from './tips'

/** Tells everybody in a room what somebody has done there. */
export function tellRoom(
  world: World,
  room: Room,
  sender: number,
  message: LiveFrame['message'],
  gift?: LiveFrame['gift'],
) {
  const { id = 0, nickname = '' } = personById(world, sender) ?? {}
  return deliver(
    world,
    { group: room.liveid },
    {
      ...{ type: gift ? 'gift' : 'live', group: room.liveid },
      ...{ online: audience(world, room).size, like: room.likes },
      ...{ form: { id, nickname }, message, ...(gift && { gift }) },
    },
  )
}

/** Tells of what has changed by itself: goods, and how many are there. */
export const renewRoom = (world: World, room: Room) =>
  tellRoom(world, room, 0, { type: 'update', text: '', data: roomGoods(world, room) })

/** Gives something, and everybody sees it. */
export function giveAloud(world: World, room: Room, user: number, id: number, quantity: number) {
  const { name, effects_file } = give(world, room, user, id, quantity)
  const text = `送出 ${name}${quantity > 1 ? ` ×${quantity}` : ''}`
  tellRoom(world, room, user, { type: 'msg', text }, { quantity, goods: { effects_file } })
}
