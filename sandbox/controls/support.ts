import { deliver } from '../connections'
import { refuse } from '../outcome'
import { leaveNotice } from '../world/chat/notices'
import { now } from '../world/clock'
import { serviceName } from '../world/people/names'
import { service } from '../world/people/people'
import { deed } from './deed'

export const supportDeeds = {
  answer: deed(
    '处理最新的反馈或举报',
    { complaint: false, receipt: '已核实并处理，感谢您的反馈！' },
    (world, answer) => {
      const latest = (answer.complaint ? world.complaints : world.feedbacks).findLast(
        ({ receipt }) => !receipt,
      )
      if (!latest) return refuse('没有待处理的内容')
      latest.receipt = answer.receipt
    },
  ),
  notify: deed(
    '发通知（标题决定样式）',
    { user: 1, title: '加油补贴打款成功通知', content: '', money: '18.806', pay_text: '微信零钱', memo: '' },
    (world, { user, title, content, ...facts }) =>
      leaveNotice(world, { user, kind: 'notice', title, content, facts }),
  ),
  endService: deed(
    '客服结束服务',
    { user: 1, words: '本次服务已结束，感谢您的咨询' },
    (world, { user, words }) => {
      const form = { id: service, name: serviceName, avatar: '' }
      const message = { type: 'end' as const, content: words }
      return deliver(world, user, {
        id: 0,
        type: 'service',
        to_id: user,
        form,
        message,
        createtime: now(world),
      })
    },
  ),
}
