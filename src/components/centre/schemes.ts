import type { IncomeOrder } from '@/api/packets'
import { inviteLink, recordsLink, type ShareCard } from '@/components/share/share'
import { appstc } from '@/corvex'
import { third } from '@/palette'

/** What the sales of a store earn it: a dividend, and a subsidy for its rent. Both have the same pages. */
export type Scheme = keyof typeof schemes

export const schemes = {
  dividend: {
    /** What is asked for with each question, and by which number payouts go. */
    asked: {},
    payout: 2,
    name: '共享分红',
    quota: '共享分红额度',
    log: '共享分红流水',
    parts: ['收入', '已分红'],
    sums: [
      ['今日分红', '历史分红'],
      ['今日分红', '历史分红'],
    ],
    earned: '共享分红',
    states: ['待分红', '分红中', '已完成'],
    paid: { amount: '分红金额：', sign: '+', time: '分红时间：' },
    memo: (memo: string) => (memo === '补贴发放' ? '共享分红' : memo),
    rules: 198,
  },
  rent: {
    asked: { type: 3 },
    payout: 3,
    name: '房租补贴',
    quota: '房租红包',
    log: '平台补贴流水',
    parts: ['收入', '已补贴'],
    sums: [
      ['今日红包', '历史红包'],
      ['今日补贴', '历史补贴'],
    ],
    earned: '房补金额',
    states: ['待补贴', '补贴中', '已完成'],
    paid: { amount: '补贴金额：', sign: '', time: '补贴时间：' },
    memo: () => '打折补贴',
    rules: undefined,
  },
} as const

const colours = ['#ff8f1f', '#2fa80c', third]

/** How far an order has been paid out. */
export const stateOf = (scheme: Scheme, { status }: Pick<IncomeOrder, 'status'>) => ({
  name: schemes[scheme].states[status],
  colour: colours[status],
})

export const dividendCard = (): ShareCard => ({
  title: '共享分红',
  text: '实体商家必看！点击查看详细信息',
  image: appstc('/share/dividend.png'),
  href: recordsLink('pages/user/newstorecenter/platbonus1', 'dividend'),
})

export const rentCard = (): ShareCard => ({
  title: '房租补贴',
  text: '实体商家福音！每笔营业流水都有房租补贴到账，秒到账。',
  image: appstc('/share/rent.png'),
  href: inviteLink('pages/user/money/HousingSubsidy1'),
})
