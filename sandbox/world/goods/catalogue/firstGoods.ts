import type { Offer } from '.'

/** For shops that have just opened. Nobody has bought any yet. */
export const firstGoods: Offer[] = [
  {
    title: '手工陶土马克杯 350ml 每只釉色都不一样',
    icon: 'hot-beverage',
    category: '餐具',
    shelf: 1,
    price: 58,
    retail: 88,
    specs: { 釉色: ['雨青', '砂白', '赤陶'] },
    facts: { 品牌: '窗边陶舍', 材质: '陶土', 容量: '350ml', 产地: '河南禹州' },
    text: ['拉坯、晾干、上釉，都在同一张桌子上完成。', '杯口厚两毫米，嘴唇碰到的地方是圆的。'],
    reviews: [],
  },
  {
    title: '棉麻帆布包 可放14寸电脑 内袋带拉链',
    icon: 'clutch-bag',
    category: '箱包',
    shelf: 1,
    price: 79,
    retail: 119,
    facts: { 品牌: '窗边陶舍', 材质: '棉麻', 尺寸: '38×34cm' },
    text: ['肩带加宽到四厘米，装满书也不勒肩。'],
    reviews: [],
  },
  {
    title: '大豆蜡香薰蜡烛 桂花味 可燃40小时',
    icon: 'candle',
    category: '香氛',
    shelf: 1,
    price: 45,
    retail: 69,
    facts: { 品牌: '窗边陶舍', 香型: '桂花', 净重: '180g' },
    text: ['只用大豆蜡和棉芯，烧完的杯子洗一洗还能种多肉。'],
    reviews: [],
  },
]
