import type { Frame } from '../../src/api/frames'
import { newestAnswer } from '../captcha'
import { deliver } from '../connections'
import { refuse } from '../outcome'
import { isAnswered } from '../paths'
import { allWell, type Override, switchesOf } from '../switches'
import { seedWorld } from '../world'
import { day, passTime } from '../world/clock'
import { deed } from './deed'

export const worldDeeds = {
  solveCaptcha: deed('最近一张人机验证图片的答案', {}, newestAnswer),
  passTime: deed('让时间过去', { days: 0, seconds: 0 }, (world, { days, seconds }) =>
    passTime(world, days * day + seconds),
  ),
  answerNext: deed(
    '下一次请求的答复',
    { path: '*', status: null, code: null, msg: '', delay: 0, breaks: false, times: 1 } as Override,
    (world, override) => {
      // Nothing would ever go wrong at an endpoint that was renamed, and its journey would pass.
      if (override.path !== '*' && !isAnswered(override.path)) refuse(`没有这个接口：${override.path}`)
      switchesOf(world).overrides.push(override)
    },
  ),
  failAll: deed('所有请求都失败（drop 表示断网）', { on: true, drop: false }, (world, { on, drop }) => {
    switchesOf(world).failing = on ? (drop ? 'drop' : 'error') : 'no'
  }),
  leaveOut: deed('答复里省略所有空值（on：是否省略）', { on: true }, (world, { on }) => {
    switchesOf(world).leavesOut = on
  }),
  writeTexts: deed(
    '答复和消息里数字写成文本、空对象写成 []，未登录的检查答 401（on：是否如此）',
    { on: true },
    (world, { on }) => {
      switchesOf(world).writesTexts = on
    },
  ),
  sendFrame: deed(
    '网关消息（不填用户则发给所有人）',
    { user: null as number | null, frame: { type: 'notice' } as Frame },
    (world, { user, frame }) => ({ reached: deliver(world, user ?? 'all', frame) }),
  ),
  reset: deed('世界重新开始', {}, world => {
    Object.assign(world, seedWorld())
    Object.assign(switchesOf(world), allWell())
  }),
}
