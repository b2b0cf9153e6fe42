/*
 * Takes the last order that isBillUnderway accepts, refuses when there is none, and settles it
 * with share, made a number even if it came as text.
 */
import { refuse } from '../outcome'
import { isBillUnderway, settleBill } from '../world/bills/bills'
import type { BillKind } from '../world/bills/kinds'
import type { Order } from '../world/orders/orders'
import { deed } from './deed'

export const billsDeeds = {
  settleBill: deed(
    '最近一笔话费或电费充值有了结果（share：1 到账，0 失败，电费还可以是 0.6 这样的部分到账）',
    { share: 1 },
    (world, { share }) =>
      settleBill(
        world,
        (world.orders.findLast(isBillUnderway) as Order<BillKind> | undefined) ?? refuse('没有充值中的订单'),
        Number(share),
      ),
  ),
}
