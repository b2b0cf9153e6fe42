import { home, mine, store, type Bar } from './bars'

// The bars of other parts of the app, each with icons of its own. Home does without them.

export const business: Bar = {
  items: [
    { index: 0, name: '首页', page: '/pages/shangwu/index', icons: home },
    { index: 2, name: '商城', page: '/pages/shangwu/indexs', icons: store },
    { index: 3, name: '我的', page: '/pages/shangwu/user', icons: mine },
  ],
}

export const data: Bar = {
  ofData: true,
  items: [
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
