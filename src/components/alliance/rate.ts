import { foldText } from '@/components/console/rates'
import { choose } from '@/platform/feedback'

const rates = [20, 15, 10, 5, 3]

/** Lets people choose what customers get. Nothing changes when they think better of it. */
export async function pickRate(title: string, now: number) {
  return rates[await choose({ title, items: rates.map(foldText) })] ?? now
}
