/*
 * Plays the other people in a live room: guests who enter, talk, like and give, and the host who
 * starts and ends. Each deed changes the room first where there is something to change, and then
 * tells the room, so that whoever reacts to the message finds the new state. Guests are looked up
 * through find, while the host follows from the room itself.
 */
import type { World } from '../world'
import { now } from '../world/clock'
import { refuse } from '../outcome'
import { end, ownerOf, roomById } from '../world/live/lives'
import { giveAloud, tellRoom } from '../world/live/talk'
import { personById } from '../world/people/people'
import { book } from '../world/money/ledger'
import { deed } from './deed'

function find(world: World, live: number, user: number) {
  if (!personById(world, user)) refuse('没有这个用户')
  return roomById(world, live)
}

/** Does something so many times, a little apart. */
function often(times: number, act: (time: number) => unknown) {
  // The count starts at 0 and is handed to act by setTimeout: three times means 0, 1 and 2, due
  // after 0, 50 and 100 ms.
  for (let time = 0; time < times; time++) setTimeout(act, time * 50, time)
}

export const liveDeeds = {
  enterLive: deed('进入直播间', { live: 1, user: 4 }, (world, { live, user }) => {
    const room = find(world, live, user)
    // A user who enters twice is listed once, though the room hears of each entry.
    if (!room.guests.includes(user)) room.guests.push(user)
    tellRoom(world, room, user, { type: 'coming', text: '' })
  }),
  talkLive: deed(
    '直播间发言',
    { live: 1, user: 4, text: '这款茶怎么泡？', times: 1 },
    (world, { live, user, text, times }) => {
      const room = find(world, live, user)
      // Adds 1 because often counts from 0, so the first of several messages ends in 1.
      const say = (time: number) =>
        tellRoom(world, room, user, { type: 'msg', text: times > 1 ? `${text}${time + 1}` : text })
      often(times, say)
    },
  ),
  likeLive: deed('直播间点赞', { live: 1, user: 4, times: 1 }, (world, { live, user, times }) => {
    const room = find(world, live, user)
    // The like is counted inside the timer, so the total grows step by step along with the
    // messages.
    often(times, () => {
      room.likes++
      tellRoom(world, room, user, { type: 'like', text: '' })
    })
  }),
  giveLive: deed(
    '直播间送礼物（先为其充好Dov币）',
    { live: 1, user: 4, gift: 8, quantity: 1 },
    (world, { live, user, gift, quantity }) => {
      const room = find(world, live, user)
      // Booked before the gift, so that the coins are in the account when it is given.
      book(world, { user, account: 'coins', amount: 10_000, kind: 'recharge', title: '充值10000Dov币' })
      giveAloud(world, room, user, gift, quantity)
    },
  ),
  startLive: deed('主播开播', { live: 10 }, (world, { live }) => {
    const room = roomById(world, live)
    Object.assign(room, { state: 1, started: now(world) })
    tellRoom(world, room, ownerOf(world, room), { type: 'publish', text: '' })
  }),
  endLive: deed('主播下播', { live: 1 }, (world, { live }) => {
    const room = roomById(world, live)
    end(world, room)
    tellRoom(world, room, ownerOf(world, room), { type: 'end', text: '' })
  }),
}
