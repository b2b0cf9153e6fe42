import type { LevelApi } from '../../src/api/level'
import { refuse } from '../outcome'
import type { Answers } from '../question'
import { timeText } from '../world/clock'
import { levelById, levelOrders, levels, onSale, orderLevel } from '../world/levels/levels'
import { orderOf, type State } from '../world/orders/orders'

const states: Partial<Record<State, string>> = { unpaid: '待支付', done: '已开通', refunded: '已退款' }

export const levelAnswers: Answers<LevelApi> = {
  'GET /level/index': ({ send }) => (Number(send.type) ? levels : onSale),

  'POST /level/upgradation': ({ world, me, send }) => {
    const { id, order_no: order_sn } = orderLevel(world, me(), Number(send.id))
    return { id, order_sn }
  },

  /** Nothing has come of those that were closed. */
  'GET /level/getLevelLog': ({ world, me }) =>
    levelOrders(world, me().id)
      .filter(({ state }) => states[state])
      .sort((a, b) => b.since.unpaid! - a.since.unpaid!)
      .map(({ about, since, state, pay, order_no: order_sn }) => {
        const { id, name } = levelById(about.level)
        return {
          level: { id, name },
          createtime: timeText(since.unpaid),
          status_text: states[state]!,
          money: pay.price,
          order_sn,
        }
      }),

  'POST /bargain/checkOrder': ({ world, me, send }) => {
    const { id: user, linkCodes } = me()
    if (!orderOf(world, user, send.orderid, 'level').since.paid) refuse('订单支付确认中')
    return { share_code: linkCodes.packet }
  },
}
