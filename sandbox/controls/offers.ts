/*
 * Stands in for other platforms, where orders are placed and refunded outside the app. noteOrder
 * serves as the deed's function itself, so the field names here must match what it reads.
 */
import { switchesOf } from '../switches'
import { noteOrder, refundLatest } from '../world/offers/orders'
import { deed } from './deed'

export const offersDeeds = {
  askConsent: deed('拼多多要求先授权（on：是否要求）', { on: true }, (world, { on }) => {
    switchesOf(world).asksConsent = on
  }),
  orderOutside: deed(
    '在其他平台下单（channel 为渠道编号，如 1 加油和外卖、15 打车、40 唯品会）',
    { user: 1, channel: 1, title: '92号汽油 30升', price: '219.00' },
    noteOrder,
  ),
  refundOutside: deed('其他平台退款（该渠道最近一笔）', { channel: 1 }, (world, { channel }) =>
    refundLatest(world, channel),
  ),
}
