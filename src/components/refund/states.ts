import type { Refund, RefundState } from '@/api/refund'
import { untilText } from '@/corvex/times'

interface Texts {
  text: string
  note: string
}

/** How the list and the case's own page tell a state; the page says what the list does where nothing else stands here. */
const states: Record<RefundState, { list: Texts; details?: Partial<Texts>; icon: string }> = {
  0: {
    list: { text: '等待卖家同意', note: '成功发起退款等待卖家同意' },
    details: { note: '您已成功发起退款，等待卖家同意' },
    icon: 'i-fluent-emoji-flat-hourglass-not-done',
  },
  1: {
    list: { text: '等待买家退货', note: '卖家已同意，请退货' },
    details: { note: '您发起的退款卖家已同意，请退货' },
    icon: 'i-fluent-emoji-flat-package',
  },
  2: {
    list: { text: '卖家拒绝退款', note: '您可以修改退货申请再次发起' },
    icon: 'i-fluent-emoji-flat-raised-hand',
  },
  3: {
    list: { text: '平台介入', note: '已申请平台介入，请等待平台判定' },
    details: { note: '您已申请平台介入，请等待平台对此判定' },
    icon: 'i-fluent-emoji-flat-balance-scale',
  },
  4: {
    list: { text: '退款完成', note: '退款完成' },
    details: { note: '' },
    icon: 'i-own-purse',
  },
  5: {
    list: { text: '退款关闭', note: '您已关闭退款申请' },
    details: { note: '您已关闭本次退款申请' },
    icon: 'i-fluent-emoji-flat-wastebasket',
  },
  6: {
    list: { text: '等待卖家签收退货', note: '等待商家收到货物并退款给您' },
    details: { text: '等待卖家收取退货', note: '如果商家确认收到货物，并核查没有问题，将退款给您' },
    icon: 'i-fluent-emoji-flat-delivery-truck',
  },
  7: {
    list: { text: '退款中', note: '第三方支付退款中将在24小时内原路返还' },
    details: { text: '第三方支付退款中', note: '因第三方快捷支付订单，退款将在24小时内原路返还' },
    icon: 'i-fluent-emoji-flat-hourglass-not-done',
  },
  8: {
    list: { text: '退款失败', note: '第三方退款失败，请联系商家' },
    details: { note: '快捷支付退款失败，请联系商家' },
    icon: 'i-fluent-emoji-flat-warning',
  },
}

export const inList = (state: RefundState) => states[state].list
export const inDetails = (state: RefundState) => {
  const { list, details, icon } = states[state]
  return { ...list, ...details, icon }
}

export const canClose = (state: RefundState) => [0, 1, 2, 3, 6].includes(state)

/** How long the state lasts, or since when it does. */
export function refundTime(refund: Refund, now?: number) {
  const { state, config, createtime, agreetime, returntime } = refund
  const until = (begin: number, days: number) => untilText(begin + 86_400 * days, '', now)
  const texts: Record<RefundState, () => string> = {
    0: () => until(createtime, config.autoagree),
    1: () => until(agreetime, config.returntime),
    2: () => refund.rejecttime_text,
    3: () => '等待平台处理',
    4: () => refund.completetime_text,
    5: () => refund.closingtime_text,
    6: () => until(returntime, config.receivingtime),
    7: () => '预计24小时内原路返还',
    8: () => '请联系平台客服处理',
  }
  return texts[state]()
}
