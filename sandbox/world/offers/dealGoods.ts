/** What marketplaces sell: picture, name and price, by category. */
export const dealShelves: Record<string, [icon: string, name: string, price: number][]> = {
  家居日用: [
    ['roll-of-paper', '原木抽纸整箱', 39.9],
    ['lotion-bottle', '留香洗衣液', 29.9],
    ['mop', '免手洗拖把', 59],
    ['light-bulb', '护眼灯泡', 19.9],
    ['bed', '全棉四件套', 169],
    ['umbrella', '晴雨两用伞', 35],
  ],
  食品生鲜: [
    ['red-apple', '高山脆苹果', 32.8],
    ['peanuts', '每日坚果', 49.9],
    ['cut-of-meat', '原切牛排', 128],
    ['shrimp', '海捕大虾', 99],
    ['glass-of-milk', '纯牛奶整箱', 45],
    ['honey-pot', '土蜂蜜', 58],
  ],
  数码家电: [
    ['headphone', '无线降噪耳机', 199],
    ['electric-plug', '快充插头', 49],
    ['watch', '运动手表', 269],
    ['computer-mouse', '静音鼠标', 39],
    ['cooking', '不粘煎锅', 89],
    ['mobile-phone', '防摔手机壳', 18.8],
  ],
  服饰鞋包: [
    ['t-shirt', '纯棉短袖', 49],
    ['running-shoe', '缓震跑鞋', 239],
    ['backpack', '双肩电脑包', 119],
    ['socks', '中筒棉袜', 19.9],
    ['dress', '碎花连衣裙', 139],
    ['billed-cap', '遮阳帽', 29],
  ],
  母婴玩具: [
    ['teddy-bear', '毛绒小熊', 45],
    ['baby-bottle', '宽口奶瓶', 68],
    ['puzzle-piece', '木质拼图', 36],
    ['kite', '三角风筝', 25],
    ['crayon', '可水洗蜡笔', 22.5],
    ['jeans', '儿童牛仔裤', 79],
  ],
}

/** How much of them comes in a parcel. */
export const dealPacks: [name: string, times: number][] = [
  ['单件装', 1],
  ['两件装', 1.9],
  ['三件装', 2.7],
]
