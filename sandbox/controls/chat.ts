/*
 * Puts words into the app's chat, either directly from one person to another or by approving a
 * merchant's group message, which then goes through the same say to each partner of the shop's
 * owner.
 */
import { say } from '../frames/chat'
import { refuse } from '../outcome'
import { merchantById } from '../world/merchants/merchants'
import { partnersOf } from '../world/partners/partners'
import { deed } from './deed'

export const chatDeeds = {
  say: deed(
    '发消息（5 是客服）',
    { from: 3, to: 1, text: '您好', times: 1 },
    (world, { from, to, text, times }) => {
      const speak = (time: number) =>
        say(world, from, to, { type: 'text', content: { text: times > 1 ? `${text}${time}` : text } })
      for (let time = 1; time <= times; time++) setTimeout(speak, (time - 1) * 5, time)
    },
  ),
  reviewGroupMessage: deed(
    '审核最早提交的群发消息（通过后发给商家的所有合伙人）',
    { approved: true },
    (world, { approved }) => {
      const message = world.groupMessages.find(({ status }) => !status) ?? refuse('没有待审核的群发消息')
      // Set before the early return, so a rejected message leaves the queue too and the next call
      // takes the one after it.
      message.status = approved ? 1 : 2
      if (!approved) return
      const { owner } = merchantById(world, message.shop_id)!
      for (const [{ id }] of partnersOf(world, owner))
        say(world, owner, id, { type: 'text', content: { text: message.content } })
    },
  ),
}
