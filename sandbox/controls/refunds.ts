import { refuse } from '../outcome'
import type { World } from '../world'
import { agree, lapse, payBack, type Refund, type State, turnDown } from '../world/refunds/refunds'
import { deed } from './deed'

/** Does something with the case of this number, or with the newest that waits for it. */
const refundDeed = <Fields extends object>(
  title: string,
  states: State[],
  fields: Fields,
  act: (world: World, refund: Refund, fields: Fields) => void,
) =>
  deed(title, { refund: null as number | null, ...fields }, (world, { refund: id, ...fields }) => {
    const refund =
      world.refunds.findLast(refund => (id ? refund.id === id : states.includes(refund.state))) ??
      refuse('没有这样的售后单')
    if (!states.includes(refund.state)) refuse('当前状态不能这样做')
    act(world, refund, fields as unknown as Fields)
    return { refund: refund.id }
  })

export const refundsDeeds = {
  agreeRefund: refundDeed('卖家同意退款（失败后可再退一次）', ['asked', 'failed'], {}, (world, refund) =>
    agree(world, refund),
  ),
  refuseRefund: refundDeed(
    '卖家拒绝退款或退货',
    ['asked', 'returning'],
    { reason: '商品已影响二次销售' },
    (world, refund, { reason }) => turnDown(world, refund, reason),
  ),
  receiveReturn: refundDeed('卖家收到退货', ['returning'], {}, (world, refund) => payBack(world, refund)),
  judgeRefund: refundDeed(
    '平台判定（不勾选则支持卖家）',
    ['judging'],
    { buyer: true },
    (world, refund, { buyer }) =>
      buyer ? agree(world, refund, 'platform') : turnDown(world, refund, '平台判定支持卖家', 'platform'),
  ),
  lapseRefund: refundDeed('售后期限已过', ['asked', 'agreed', 'returning', 'paying'], {}, (world, refund) =>
    lapse(world, refund),
  ),
  setPaybacks: deed(
    '第三方退款：quick 立即到账、slow 一天内到账、failing 失败',
    { mode: 'slow' as World['paybacks'] },
    (world, { mode }) => {
      world.paybacks = mode
    },
  ),
}
