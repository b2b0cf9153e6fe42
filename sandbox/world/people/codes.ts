import { randomInt } from 'node:crypto'
import type { World } from '..'
import { proofHolds, proofIsDue } from '../../../src/api/account'
import { codeIsSpent, type SmsEvent, type SmsRequest } from '../../../src/api/sms'
import { isMobile } from '../../../src/ui/forms/rules'
import { refuse } from '../../outcome'
import { beside } from '../beside'
import { now } from '../clock'

/** A text message with a code. */
export interface SmsCode extends SmsRequest {
  code: string
  tries: number
  used: boolean
  createtime: number
  /** Who has asked for it: an account, or a network address. */
  asker: string
}

const passesAlways = '888888'
/** Seconds for which a code counts. */
const lifetime = 300
/** Seconds between two messages to a number, whatever they are for. */
const pause = 60
const mostTries = 5

const sentTo = (world: World, mobile: string, since: number) =>
  world.codes.filter(sent => sent.mobile === mobile && sent.createtime > now(world) - since)

/** The message that the next one has to wait for. Whoever has used its code may have got nothing for it. */
const waitsFor = (world: World, mobile: string) => sentTo(world, mobile, pause).findLast(({ used }) => !used)

const hour = 3600

/** From the third message to a number within an hour on. */
export const isRepeated = (world: World, mobile: string) =>
  sentTo(world, mobile, hour).length > 1 && !waitsFor(world, mobile)

/** From the tenth number within an hour on. */
export function isSpreading(world: World, mobile: string, asker: string) {
  const sent = world.codes.filter(sent => sent.asker === asker && sent.createtime > now(world) - hour)
  return new Set(sent.map(sent => sent.mobile)).add(mobile).size >= 10
}

export function sendCode(world: World, { event, mobile }: SmsRequest, asker = '') {
  if (!isMobile(mobile)) refuse('请正确填写手机号')
  const last = waitsFor(world, mobile)
  if (last) refuse(`发送过于频繁，请${last.createtime + pause - now(world)}秒后再试`)
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  world.codes.push({ mobile, event, code, tries: 0, used: false, createtime: now(world), asker })
  console.log(`[sandbox] 验证码 ${code} → ${mobile} (${event})`)
}

const proofs = beside(() => new Map<string, number>())

/** A number makes way for another one only where somebody has lately shown that it is theirs. */
export function giveUp(world: World, mobile: string) {
  if (mobile && (proofs(world).get(mobile) ?? -Infinity) <= now(world) - proofHolds) refuse(proofIsDue)
}

/** Refuses a wrong code; a right one is used up. */
export function useCode(world: World, events: SmsEvent | SmsEvent[], mobile: string, code: string) {
  if (!isMobile(mobile)) refuse('请正确填写手机号')
  if (code !== passesAlways) useUp(world, [events].flat(), mobile, code)
  proofs(world).set(mobile, now(world))
}

function useUp(world: World, events: SmsEvent[], mobile: string, code: string) {
  const sent = world.codes.findLast(sent => events.includes(sent.event) && sent.mobile === mobile)
  if (!sent || sent.used || now(world) - sent.createtime > lifetime) return refuse(codeIsSpent)
  if (++sent.tries > mostTries) refuse('错误次数过多，请重新获取验证码')
  if (sent.code !== code) refuse('验证码错误')
  sent.used = true
}
