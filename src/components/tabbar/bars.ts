import type { Link } from '@/pages'

interface Item {
  /** What pages pass as `active`. */
  index: number
  name: string
  page: Link
  /** Its plain and its selected icon. */
  icons: [string, string]
}

const home: Item['icons'] = ['i-mingcute-home-4-line', 'i-mingcute-home-4-fill']
const store: Item['icons'] = ['i-mingcute-store-2-line', 'i-mingcute-store-2-fill']
const mine: Item['icons'] = ['i-mingcute-user-3-line', 'i-mingcute-user-3-fill']

export const bars: Record<'main' | 'business' | 'data', Item[]> = {
  main: [
    { index: 0, name: '首页', page: '/pages/index', icons: home },
    {
      index: 1,
      name: '数仓',
      page: '/pages/indexs',
      icons: ['i-mingcute-box-3-line', 'i-mingcute-box-3-fill'],
    },
    {
      index: 4,
      name: '免费商城',
      page: '/pages/freeshop',
      icons: ['i-mingcute-gift-line', 'i-mingcute-gift-fill'],
    },
    { index: 2, name: '数店', page: '/pages/tuandian', icons: store },
    { index: 3, name: '我的', page: '/pages/user', icons: mine },
  ],
  business: [
    { index: 0, name: '首页', page: '/pages/shangwu/index', icons: home },
    { index: 2, name: '商城', page: '/pages/shangwu/indexs', icons: store },
    { index: 3, name: '我的', page: '/pages/shangwu/user', icons: mine },
  ],
  data: [
    {
      index: 0,
      name: '交易',
      page: '/pages/dataDetail/detail',
      icons: ['i-mingcute-transfer-3-line', 'i-mingcute-transfer-3-fill'],
    },
    {
      index: 1,
      name: '闪兑',
      page: '/pages/dataDetail/exchange',
      icons: ['i-mingcute-flash-line', 'i-mingcute-flash-fill'],
    },
    {
      index: 2,
      name: '承兑商',
      page: '/pages/dataDetail/honour',
      icons: ['i-mingcute-shield-line', 'i-mingcute-shield-fill'],
    },
    {
      index: 3,
      name: '数据',
      page: '/pages/dataDetail/info',
      icons: ['i-mingcute-chart-bar-line', 'i-mingcute-chart-bar-fill'],
    },
  ],
}
