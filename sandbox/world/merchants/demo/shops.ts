import { freeShop, ownShop } from '../../../../src/api/shop'
import type { Shop } from '../shops'

/** A shop of the mall. */
interface ShopOpening {
  name: string
  icon: string
  city: string
  /** Who keeps it, and who helps there. */
  owner: number
  staff?: number[]
  state: Shop['state']
  fans: number
  scores: [describe: number, service: number, logistics: number]
  services: number[]
  category: string[]
  bio: string
}

export const shops: Record<number, ShopOpening> = {
  [ownShop]: {
    name: 'Dovena自营',
    icon: 'shopping-bags',
    city: '杭州市',
    owner: 11,
    state: 2,
    fans: 128_600,
    scores: [4.9, 4.9, 4.8],
    services: [1, 2, 3, 6],
    category: ['每日好价', '厨房好物', '数码电器', '纸品清洁'],
    bio: '买手团队逐件试用，只留下自己也会回购的东西。',
  },
  2: {
    name: '声隅数码旗舰店',
    icon: 'headphone',
    city: '深圳市',
    owner: 16,
    state: 2,
    fans: 36_200,
    scores: [4.8, 4.8, 4.7],
    services: [1, 2, 3, 7],
    category: ['耳机音响', '桌面办公', '智能穿戴'],
    bio: '十二年声学团队，安静角落里的好声音。',
  },
  [freeShop]: {
    name: '免费商城',
    icon: 'wrapped-gift',
    city: '杭州市',
    owner: 12,
    state: 2,
    fans: 89_400,
    scores: [4.8, 4.9, 4.8],
    services: [5, 2, 6],
    category: ['居家日用', '厨房小物', '新人好礼'],
    bio: '免费券当钱花，每件都包邮到家。',
  },
  4: {
    name: '山野茶铺',
    icon: 'teapot',
    city: '昆明市',
    owner: 3,
    staff: [15, 17],
    state: 1,
    fans: 8650,
    scores: [4.9, 5, 4.8],
    services: [1, 2, 6],
    category: ['普洱茶', '绿茶红茶', '茶器'],
    bio: '顾掌柜守着两座茶山，每年春天只做一季头春茶。',
  },
  5: {
    name: '青禾农场',
    icon: 'seedling',
    city: '烟台市',
    owner: 28,
    state: 1,
    fans: 21_300,
    scores: [4.8, 4.7, 4.6],
    services: [4, 5, 6],
    category: ['时令水果', '新鲜蔬菜', '肉禽海鲜', '粮油蛋奶'],
    bio: '清晨采摘，当天装箱。坏了就赔，不用多说。',
  },
  6: {
    name: '栗子先生零食铺',
    icon: 'chestnut',
    city: '长沙市',
    owner: 21,
    state: 1,
    fans: 15_800,
    scores: [4.7, 4.8, 4.7],
    services: [1, 2, 6],
    category: ['坚果炒货', '糕点饼干', '糖果蜂蜜', '卤味'],
    bio: '小批量现炒现烤，日期新鲜得能闻到香。',
  },
  7: {
    name: '木棉衣橱',
    icon: 'dress',
    city: '广州市',
    owner: 22,
    state: 1,
    fans: 42_700,
    scores: [4.7, 4.6, 4.8],
    services: [1, 3, 6],
    category: ['女装', '男装', '围巾帽子', '包袋'],
    bio: '面料先上身，再上架。简单，耐穿，耐看。',
  },
  8: {
    name: '步履运动',
    icon: 'running-shoe',
    city: '泉州市',
    owner: 25,
    state: 2,
    fans: 30_900,
    scores: [4.8, 4.7, 4.8],
    services: [1, 2, 3, 6],
    category: ['跑鞋', '户外', '运动器材', '运动服饰'],
    bio: '给每天多走一公里的人。',
  },
  9: {
    name: '花间集美妆',
    icon: 'hibiscus',
    city: '上海市',
    owner: 26,
    state: 1,
    fans: 27_500,
    scores: [4.8, 4.8, 4.9],
    services: [1, 2, 3],
    category: ['护肤', '彩妆', '洗护香氛'],
    bio: '成分写得清楚，敏感肌也能放心。',
  },
  10: {
    name: '半日闲家居',
    icon: 'couch-and-lamp',
    city: '苏州市',
    owner: 24,
    state: 1,
    fans: 18_200,
    scores: [4.8, 4.9, 4.6],
    services: [1, 3, 6],
    category: ['床品', '家具灯具', '绿植', '餐具收纳'],
    bio: '偷得半日闲，把家收拾成想回去的样子。',
  },
  11: {
    name: '小象玩具屋',
    icon: 'elephant',
    city: '汕头市',
    owner: 13,
    state: 1,
    fans: 12_600,
    scores: [4.9, 4.8, 4.7],
    services: [1, 2, 6],
    category: ['儿童玩具', '童装', '文具', '辅食'],
    bio: '三个孩子的妈妈选的玩具，边角都亲手摸过。',
  },
  12: {
    name: '老街酒坊',
    icon: 'sake',
    city: '宜宾市',
    owner: 14,
    state: 0,
    fans: 3240,
    scores: [4.6, 4.9, 4.5],
    services: [2, 6],
    category: ['白酒', '低度酒', '下酒菜'],
    bio: '三代人的小酒坊，粮食酒，慢慢酿。',
  },
}
