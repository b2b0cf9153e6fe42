import type { Link } from '@/pages'

export interface Bar {
  items: {
    /** What pages pass as `active`. */
    index: number
    name: string
    page: Link
    /** Its plain and its selected icon. */
    icons: [string, string]
  }[]
  /** The data pages open again from their own tab, and their bar is higher. */
  ofData?: boolean
}
type Icons = Bar['items'][number]['icons']

export const home: Icons = ['i-mingcute-home-4-line', 'i-mingcute-home-4-fill']
export const store: Icons = ['i-mingcute-store-2-line', 'i-mingcute-store-2-fill']
export const mine: Icons = ['i-mingcute-user-3-line', 'i-mingcute-user-3-fill']

export const main: Bar = {
  items: [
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
}
