import type { SubsidyLog } from '@/api/packets'
import { channels } from './channels'

/** What each kind of subsidy is called where its own text isn't used, and its icon. `copy` is what the second page says. */
const kinds: Record<number, { title?: string; copy?: string; icon: string }> = {
  1: { copy: '补贴联盟支付补贴', icon: 'i-fluent-emoji-flat-convenience-store' },
  2: { copy: '联盟商房租补贴收入', icon: 'i-fluent-emoji-flat-house-with-garden' },
  3: { title: '补贴联盟话费充值现金补贴', icon: 'i-fluent-emoji-flat-mobile-phone' },
  4: { title: '消费合伙人话费充值奖励', icon: 'i-fluent-emoji-flat-mobile-phone' },
  5: { title: '补贴联盟汽车加油现金补贴', icon: 'i-fluent-emoji-flat-fuel-pump' },
  6: { title: '消费合伙人汽车加油奖励', icon: 'i-fluent-emoji-flat-fuel-pump' },
  7: { title: '消费合伙人消费奖励', icon: 'i-fluent-emoji-flat-handshake' },
  8: { title: '消费合伙人异业联盟消费奖励', icon: 'i-fluent-emoji-flat-handshake' },
  9: { title: '商城分享赚奖励', icon: 'i-fluent-emoji-flat-shopping-bags' },
  10: { icon: 'i-fluent-emoji-flat-seedling' },
  11: { icon: 'i-fluent-emoji-flat-seedling' },
  17: { icon: 'i-fluent-emoji-flat-briefcase' },
  18: { icon: 'i-fluent-emoji-flat-briefcase' },
  19: { icon: 'i-fluent-emoji-flat-handshake' },
  32: { icon: 'i-fluent-emoji-flat-fish' },
  33: { title: '商家联盟分红', icon: 'i-fluent-emoji-flat-department-store' },
  35: { title: '现金分红', icon: 'i-fluent-emoji-flat-coin' },
  36: { copy: '', icon: 'i-fluent-emoji-flat-glowing-star' },
}

export const paidInto = (pay_type: number) => channels[pay_type]?.account ?? ''

const byChannel = [15, 16]

export function titleOf({ type, desc }: Pick<SubsidyLog, 'type' | 'desc'>, copy = false) {
  const kind = kinds[type]
  if (copy && !kind && !byChannel.includes(type)) return ''
  return kind?.title ?? (copy ? kind?.copy : undefined) ?? desc
}

/** The second page has no picture for what it doesn't know. */
export function iconOf({ type, pay_type }: Pick<SubsidyLog, 'type' | 'pay_type'>, copy = false) {
  const icon = byChannel.includes(type) ? channels[pay_type]?.icon : kinds[type]?.icon
  if (copy && (!icon || type === 36)) return undefined
  return icon ?? 'i-fluent-emoji-flat-yen-banknote'
}

/**
 * Where the needle stands for an amount, in degrees from the top: 300 yuan take three quarters of the dial, the next 200
 * the rest.
 */
export function angleOf(amount: string | number) {
  const value = Number(amount)
  if (Number.isNaN(value)) return -125
  if (value > 500) return 125
  return value > 300 ? 62.5 + (value - 300) / 3.2 : -125 + value / 1.6
}
