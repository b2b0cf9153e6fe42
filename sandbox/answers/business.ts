import type { BusinessApi } from '../../src/api/business'
import type { Answers } from '../question'
import {
  activate,
  activationsBy,
  batchPrice,
  mayActivate,
  orderQuotas,
  quotaPurchases,
  quotasLeft,
} from '../world/business/quotas'
import { orderSoftware } from '../world/business/software'
import { askPayment, ordersByNumber } from '../world/orders/payments'
import { orderInfo } from './pay'

export const businessAnswers: Answers<BusinessApi> = {
  'POST /level/buyBusiness': ({ world, me, send: { id, province_id, city_id, area_id } }) => {
    const region = [province_id, city_id, area_id].filter(Boolean).join(',')
    return { order_sn: orderSoftware(world, me(), Number(id), region).order_no }
  },

  'POST /pay/pay': question => {
    const { world, me, send } = question
    const orders = ordersByNumber(world, me().id, send.order_sn, 'business')
    const way = send.trade_type === 'A_JSAPI' ? 'alipay' : 'wechat'
    return { pay_info: orderInfo(question, askPayment(world, orders, way), orders) }
  },

  'POST /corvex/user/activationInfo': ({ world, me }) => {
    mayActivate(me())
    return { total: quotasLeft(world, me()), list: activationsBy(world, me()) }
  },

  'POST /corvex/user/activationUser': ({ world, me, send }) => {
    mayActivate(me())
    activate(world, me(), String(send.mobile ?? '').trim())
  },

  'GET /level/getBuyNumPrice': () => batchPrice,

  'POST /level/buyNum': ({ world, me }) => {
    mayActivate(me())
    return { order_sn: orderQuotas(world, me()).order_no }
  },

  'GET /level/getMyBuyNumLog': ({ world, me }) => quotaPurchases(world, me()),
}
