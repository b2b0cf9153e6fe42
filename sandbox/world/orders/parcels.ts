import type { World } from '..'
import type { Courier, Tracking } from '../../../src/api/parcel'
import { refuse } from '../../outcome'
import { now, timeText } from '../clock'
import type { Order } from './orders'
import { shopById } from '../merchants/shops'

const logo = (icon: string) => `/demo/face/${icon}.svg`

/** Who carries parcels, by the code that shops and buyers name them with. */
export const couriers: Record<string, Courier> = {
  shunfeng: { name: '顺丰速运', logo: logo('delivery-truck'), tel: '95338' },
  zhongtong: { name: '中通快递', logo: logo('motor-scooter'), tel: '95311' },
  yuantong: { name: '圆通速递', logo: logo('airplane'), tel: '95554' },
  yunda: { name: '韵达快递', logo: logo('articulated-lorry'), tel: '95546' },
  ems: { name: '邮政EMS', logo: logo('postbox'), tel: '11183' },
}

const courierOf = ({ parcel }: Order) =>
  Object.values(couriers).find(({ name }) => name === parcel.courier) ?? refuse('该订单没有物流信息')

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

export const trackingOf = (world: World, order: Order): Tracking => ({
  kuaidi: courierOf(order),
  express_no: order.parcel.number,
  express: tracksOf(world, order),
})
