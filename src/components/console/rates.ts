import { freePercent, getRedPercent } from '@/corvex/sums'

/** How much of ten parts of the price is left: 9.5折 for 5 %. Records may hold either. */
const folds: Record<number, number> = { 20: 8, 15: 8.5, 10: 9, 5: 9.5, 3: 9.7 }

/** The rate that a stored `discount` means, or none. */
export function rateOf(discount: number | string | undefined) {
  const value = Number(discount)
  const known = Object.entries(folds).find(([rate, fold]) => value === Number(rate) || value === fold)
  return known && Number(known[0])
}

export const foldText = (rate: number) => `${folds[rate]}折`

/** What a store can choose of, and what customers get: each on a page of its own, and in the settings. */
export const rateKinds = {
  rate: {
    question: '是否把该比例设为默认红包比例?',
    rates: [20, 10, 5],
    heading: '红包比例',
    figure: foldText,
    gain: (rate: number) => ['消费者获得', `${getRedPercent(rate)}%红包`],
  },
  common_coupon_rate: {
    question: '是否把该比例设为默认联盟券抵扣比例?',
    rates: [0, 3, 5],
    heading: '联盟券设置比例',
    figure: (rate: number) => `${rate}%`,
    gain: (rate: number) => ['消费者抵扣', `现金比例${rate}%`],
  },
  free_coupon_rate: {
    question: '是否把该比例设为默认免费券打折比例?',
    rates: [0, 5, 10, 15],
    heading: '免费券设置比例',
    figure: (rate: number) => `${rate}%`,
    gain: (rate: number) => ['消费者获得支付', `金额${freePercent(rate)}%免费券`],
  },
}

export type RateKind = keyof typeof rateKinds
