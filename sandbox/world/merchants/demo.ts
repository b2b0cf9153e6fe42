import type { World } from '..'
import type * as api from '../../../src/api/stores'
import { freeShop, ownShop } from '../../../src/api/shop'
import { day, now } from '../clock'
import { demo } from '../people/demo'
import { cityAt } from '../site/regions'
import type { Shop } from './shops'
import { type Store, categories } from './stores'

interface Opening {
  name: string
  icon: string
  city: string
  owner: number
  state: Shop['state']
  fans: number
  scores: [describe: number, service: number, logistics: number]
  services: number[]
  category: string[]
  bio: string
}

const openings: Record<number, Opening> = {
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
    name: '免费券商城',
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
    owner: demo.merchant,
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
    category: ['跑鞋', '户外', '球类装备', '运动服饰'],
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
    category: ['床品', '灯具', '绿植', '餐具收纳'],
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
    category: ['益智玩具', '童装', '文具', '辅食'],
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
    category: ['白酒', '果酒葡萄酒', '下酒菜'],
    bio: '三代人的小酒坊，粮食酒，慢慢酿。',
  },
}

export const seedShops = (): Shop[] =>
  Object.entries(openings).map(([key, shop]) => {
    const id = Number(key)
    const [score_describe, score_service, score_logistics] = shop.scores
    return {
      id,
      user_id: shop.owner,
      shopname: shop.name,
      avatar: `/demo/goods/${shop.icon}/0.svg`,
      city: shop.city,
      bio: `<p>${shop.bio}</p>`,
      state: shop.state,
      isself: id === ownShop ? 1 : 0,
      category: shop.category.map((name, index) => ({ id: id * 10 + index + 1, name })),
      categoryStyle: 1,
      user_no: String(700_000 + id),
      fans: shop.fans,
      score_describe,
      score_service,
      score_logistics,
      services: shop.services,
    }
  })

// A point stands alone on its line, followed by the stores around it: name, picture, service, address, kilometres to
// the east and to the north, rates (red packet, free coupon, union coupon), score, opening hours, then 1 for free
// parking, WIFI, charging and delivery, what to try, and a few words.
const table = `
113.765573,34.747852
山野茶铺·郑东店 teapot 茶叶酒水 金水区商务内环路16号 0.3,0.2 20/15/20 4.9 09:30-21:30 1110 teapot:古树普洱茶席,leaf-fluttering-in-wind:头春毛尖 顾掌柜守着两座茶山，进店先喝一杯，再说买不买。
胡记胡辣汤 pot-of-food 早餐粉面 管城回族区东大街66号 -7.4,0.6 10/10/10 4.8 05:30-13:30 0101 pot-of-food:牛肉胡辣汤,pancakes:现烙葱油饼 一锅汤熬四个钟头，街坊从小喝到大。
河畔烩面馆 steaming-bowl 早餐粉面 金水区东风南路22号 1.1,-0.8 12/10/15 4.7 10:00-22:00 1101 steaming-bowl:羊肉烩面,meat-on-bone:手抓羊排 骨汤现熬，面现拉，汤可以续。
蜀巷牛油火锅 hot-pepper 火锅 金水区花园路39号 -6.2,3.1 16/15/20 4.8 11:00-02:00 1110 pot-of-food:牛油红锅,cut-of-meat:手切鲜牛肉 锅底现炒，毛肚七上八下。
椰林鸡火锅 coconut 火锅 金水区众意路8号 -0.6,1.4 14/10/15 4.7 11:00-22:30 1110 coconut:椰青鸡汤锅,poultry-leg:文昌鸡 四只椰青一锅汤，不加一滴水。
夜归人烧烤 meat-on-bone 烧烤 金水区经三路88号 -5.1,2.2 10/5/10 4.5 17:00-03:00 0101 meat-on-bone:红柳羊肉串,clinking-beer-mugs:冰扎啤 炭火亮着，就还没打烊。
小城家宴 shallow-pan-of-food 家常菜 金水区黄河东路50号 -1.7,0.5 18/15/20 4.9 10:30-21:30 1111 fish:黄河鲤鱼焙面,shallow-pan-of-food:小酥肉 三代人的菜谱，家里人来也这么做。
麦田披萨 pizza 西餐披萨 金水区商务外环路3号 0.9,0.7 10/10/10 4.6 10:30-22:00 0111 pizza:薄底玛格丽特,spaghetti:番茄肉酱面 石窑现烤，九十秒出炉。
鹤屋寿司 sushi 日韩料理 金水区农业路东21号 -2.4,2.6 12/10/15 4.7 11:00-21:30 0110 sushi:主厨拼盘,fried-shrimp:天妇罗 每天一批鱼，卖完就收。
半糖主义 bubble-tea 奶茶咖啡 金水区商鼎路12号 0.5,-1.3 20/15/10 4.8 09:00-22:30 0111 bubble-tea:桂花乌龙奶茶,tangerine:手打柠檬茶 茶是现泡的，糖由你定。
转角咖啡 hot-beverage 奶茶咖啡 金水区如意西路5号 -0.4,0.9 10/10/10 4.9 08:00-20:00 0110 hot-beverage:手冲耶加,croissant:黄油可颂 豆子自己烘，窗边留给看书的人。
云朵烘焙 birthday-cake 蛋糕甜品 金水区通泰路19号 1.6,1.2 16/15/15 4.8 08:00-21:30 0001 birthday-cake:动物奶油蛋糕,bread:北海道吐司 当天做当天卖，晚上八点后半价。
脆皮先生 poultry-leg 炸鸡汉堡 二七区德化街101号 -8.9,-0.2 8/5/10 4.4 10:00-23:00 0101 poultry-leg:整只脆皮炸鸡,french-fries:粗薯条 一锅油只炸二十只。
老码头小龙虾 lobster 小龙虾 金水区国基路66号 -4.8,5.2 14/10/15 4.6 16:00-02:00 1001 lobster:十三香小龙虾,shrimp:蒜蓉虾尾 只只开背，活虾下锅。
邻里便利 convenience-store 超市便利 金水区康宁街7号 0.2,-0.4 6/5/10 4.6 00:00-24:00 0011 rice-ball:现捏饭团,oden:关东煮 深夜也亮着灯。
鲜果日记 strawberry 水果生鲜 金水区聚源路30号 1.3,0.1 12/10/20 4.8 08:00-22:00 0001 strawberry:奶油草莓,grapes:阳光玫瑰 不甜就退，不用带回来。
菜篮子生鲜 leafy-green 水果生鲜 管城回族区航海东路210号 -3.3,-3.9 8/10/15 4.5 07:00-21:00 1001 leafy-green:当季时蔬,egg:散养土鸡蛋 早上五点进菜，不隔夜。
木棉衣橱 dress 服装鞋包 二七区二七广场1号 -8.7,0.1 18/15/15 4.6 10:00-22:00 1110 dress:亚麻连衣裙,scarf:羊毛围巾 面料先上身，再上架。
小象玩具屋 teddy-bear 母婴玩具 金水区花园路126号 -6.0,4.4 15/10/15 4.9 10:00-21:00 1110 teddy-bear:陪伴小熊,puzzle-piece:木质拼图 边角都亲手摸过，孩子可以先玩。
清晰眼镜 glasses 眼镜 中原区建设西路55号 -13.2,0.8 20/15/20 4.7 09:30-20:30 1110 glasses:轻钛镜架,sunglasses:偏光太阳镜 验光师十五年，不急着让你买。
花间集 bouquet 鲜花绿植 金水区地德街18号 0.8,0.4 16/10/15 4.9 09:00-20:30 0001 bouquet:今日花束,potted-plant:桌面绿植 周一周四到新花。
剪艺造型 barber-pole 美发 金水区祭城路41号 2.2,0.9 20/15/20 4.7 10:00-22:00 0110 barber-pole:洗剪吹,lotion-bottle:头皮护理 不推销办卡，剪不满意重剪。
指尖花园 nail-polish 美甲 金水区民生路9号 1.0,1.9 18/15/20 4.8 10:00-21:30 0110 nail-polish:纯色美甲,ring:款式定制 一客一套工具，看得见的消毒。
轻松一刻足道 hot-springs 足疗按摩 金水区九如路28号 -0.9,2.0 20/15/20 4.6 11:00-01:00 1110 hot-springs:艾草泡脚,person-getting-massage-light:肩颈放松 走了一天，歇一个钟。
声声KTV microphone KTV 金水区农业路72号 -3.6,2.9 15/15/20 4.5 12:00-06:00 1111 microphone:下午场三小时,popcorn:小食拼盘 麦克风每场都换新套。
铁人健身 man-lifting-weights-light 健身 金水区正光路11号 2.7,-0.6 12/10/10 4.6 06:30-23:00 1110 man-lifting-weights-light:体验周卡,person-swimming-light:恒温泳池 教练不发传单，只纠正动作。
快车道养护 automobile 汽车服务 管城回族区中州大道300号 -3.0,-2.1 10/10/20 4.7 08:00-19:00 1110 automobile:精洗,wrench:小保养 换下来的旧件当面给你看。
汪汪生活馆 dog-face 宠物 金水区永平路33号 1.9,2.3 14/10/15 4.8 10:00-20:30 0110 dog-face:洗护套餐,bone:手工零食 隔着玻璃看全程。
120.154,30.287
断桥边面馆 steaming-bowl 早餐粉面 西湖区保俶路45号 -1.2,-1.1 10/10/10 4.8 06:30-20:30 0100 steaming-bowl:片儿川,shrimp:虾爆鳝面 笋是当天剥的。
龙坞茶舍 leaf-fluttering-in-wind 茶叶酒水 西湖区龙井路20号 -5.6,-6.2 18/15/20 4.9 09:00-18:00 1110 leaf-fluttering-in-wind:明前龙井,teapot:山景茶席 自家茶园，炒茶可以来看。
运河家常菜 shallow-pan-of-food 家常菜 拱墅区桥弄街12号 -1.9,4.4 15/10/15 4.7 10:30-21:00 0110 fish:西湖醋鱼,cut-of-meat:东坡肉 靠窗就是运河。
湖畔拿铁 hot-beverage 奶茶咖啡 上城区南山路88号 0.4,-4.8 12/10/10 4.8 08:30-21:00 0110 hot-beverage:桂花拿铁,croissant:可颂 走累了，坐下看会儿湖。
桂雨糕团 moon-cake 蛋糕甜品 上城区河坊街60号 1.6,-5.3 14/15/15 4.6 09:00-21:30 0000 moon-cake:桂花糕,dango:青团 一天三笼，热的最好。
清波理发 barber-pole 美发 上城区清波街7号 1.1,-4.9 20/15/20 4.7 09:00-20:00 0110 barber-pole:老式修面,scissors:洗剪吹 师傅剪了三十年。
`

const flag = (digit: string | undefined) => (digit === '1' ? 1 : 0)

export function seedStores(world: World): Store[] {
  let place: api.Point = { lat: 0, lng: 0 }
  const stores: Store[] = []
  for (const line of table.trim().split('\n')) {
    const [
      name = '',
      icon,
      service,
      address = '',
      way = '',
      rates = '',
      score,
      hours = '',
      offers,
      goods = '',
      bio,
    ] = line.split(' ')
    if (!icon) {
      const [lng = 0, lat = 0] = name.split(',').map(Number)
      place = { lat, lng }
      continue
    }
    const index = stores.length
    const [east = 0, north = 0] = way.split(',').map(Number)
    const [discount = 0, free_coupon_rate = 0, common_coupon_rate = 0] = rates.split('/').map(Number)
    const view = (number: number) => `/demo/goods/${icon}/${number}.svg`
    const views = 300 + ((index * 977) % 4100)
    stores.push({
      id: index + 1,
      user_id: index ? 10 + index : demo.merchant,
      cate_id: categories.find(({ name }) => name === service)!.id,
      shopname: name,
      avatar: view(0),
      city: cityAt(place).name,
      extra: { detail_addr: address, service_phone: `400-${String(8_200_000 + index * 73_119)}` },
      lat: Number((place.lat + north / 111.2).toFixed(6)),
      lng: Number((place.lng + east / 91.4).toFixed(6)),
      discount,
      free_coupon_rate,
      common_coupon_rate,
      score: Number(score),
      business_time: hours,
      is_free_park: flag(offers?.[0]),
      is_wifi: flag(offers?.[1]),
      is_charging: flag(offers?.[2]),
      is_outward: flag(offers?.[3]),
      recommend_goods: goods.split(',').map(each => {
        const [icon, title = ''] = each.split(':')
        return { thumb: `/demo/goods/${icon}/1.svg`, title }
      }),
      bio: bio ?? '',
      store_environment: [1, 2, 3, 4].map(view),
      views,
      createtime: now(world) - (2 + ((index * 37) % 200)) * day,
      checkins: Array.from({ length: views % 9 }, (_, visit) => now(world) - visit * 2400),
      dividends: [1, 2].map(week => ({
        money: (views / (20 + week * 7)).toFixed(2),
        createtime: now(world) - week * 7 * day - index * 3600,
      })),
    })
  }
  return stores
}
