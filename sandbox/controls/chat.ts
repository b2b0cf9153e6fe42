import { say } from '../frames/chat'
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
}
