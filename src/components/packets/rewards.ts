import type { PayResult } from '@/api/counter'
import { freeCoupons, freePercent } from '@/corvex/sums'
import { cut } from './ledger'

export interface Gain {
  icon: string
  text: string
}

const packet = 'i-own-red-packet'
const ticket = 'i-fluent-emoji-flat-ticket'

const notes = {
  packet: 'Dovena红包：会不定时、不定量自动向您的微信或者支付宝零钱发放现金补贴',
  cash: '现金红包：已到账现金红包余额，每小时自动上涨1次，0:00后自动到账微信/支付宝/消费券零钱',
}

/** What an opened red packet has brought. */
export const openedGains = ({ money }: { money?: string }) => ({
  gains: [{ icon: packet, text: `Dovena红包：${cut(money)}` }] as Gain[],
  notes: [notes.packet],
})

/** What a payment has brought: a red packet and cash, or vouchers. */
export function paidGains({
  model,
  redenvelope,
  cash,
  price,
  real_price,
  free_coupon_rate,
}: Partial<PayResult> & { model?: number }) {
  const rate = free_coupon_rate ?? 0
  const free = { icon: ticket, text: `免费券：${cut(freeCoupons(cut(real_price), rate))}` }
  const gains: Gain[] =
    Number(model) === 1
      ? [
          { icon: packet, text: `Dovena红包：${cut(redenvelope)}` },
          { icon: 'i-fluent-emoji-flat-yen-banknote', text: `现金红包：￥${cash || 0}` },
        ]
      : [
          { icon: 'i-fluent-emoji-flat-admission-tickets', text: `联盟券：${cut(price)}` },
          // Not every store gives them.
          ...(freePercent(rate) ? [free] : []),
        ]
  return { gains, notes: [`${notes.packet}。`, notes.cash] }
}
