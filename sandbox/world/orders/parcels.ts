import type { World } from '..'
import { now, timeText } from '../clock'
import type { Order } from './orders'
import { shopById } from '../merchants/shops'

/** What a courier reports, so many hours after the shop has sent the parcel. */
const journey = [
  [0, '揽收', (from: string) => `【${from}】已揽收，快件准备发往转运中心`],
  [5, '在途', (from: string) => `【${from}转运中心】已发出，下一站【目的地转运中心】`],
  [20, '在途', (_: string, to: string) => `已到达【${to}转运中心】`],
  [30, '派件', (_: string, to: string) => `【${to}】快递员正在派送，请保持电话畅通`],
] as const

/** The way of a parcel so far, the latest step first. */
export function tracksOf(world: World, { since, parcel, address, shop_id }: Order) {
  const sent = since.shipped
  if (!sent) return []
  const from = shopById(world, shop_id)?.city ?? ''
  const to = address.address.split('/')[1] ?? ''
  const steps = journey
    .map(([hours, status, context]) => ({
      status: status as string,
      context: context(from, to),
      at: sent + hours * 3600,
    }))
    .filter(({ at }) => at <= (parcel.signed || now(world)))
  if (parcel.signed) steps.push({ status: '签收', context: '您的快件已签收，感谢使用', at: parcel.signed })
  return steps
    .reverse()
    .map(({ at, ...step }, index) => ({ ...step, id: steps.length - index, time: timeText(at) }))
}
