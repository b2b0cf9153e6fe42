import type { Category } from '../../../src/api/common'

/** What stores offer, in groups, each with its icon. */
const services: Record<string, Record<string, string>> = {
  美食: {
    早餐粉面: 'steaming-bowl',
    火锅: 'pot-of-food',
    烧烤: 'meat-on-bone',
    家常菜: 'shallow-pan-of-food',
    西餐披萨: 'pizza',
    日韩料理: 'sushi',
    奶茶咖啡: 'bubble-tea',
    蛋糕甜品: 'birthday-cake',
    炸鸡汉堡: 'hamburger',
    小龙虾: 'lobster',
  },
  购物: {
    超市便利: 'convenience-store',
    水果生鲜: 'grapes',
    茶叶酒水: 'teapot',
    服装鞋包: 't-shirt',
    母婴玩具: 'teddy-bear',
    手机数码: 'mobile-phone',
    眼镜: 'glasses',
    鲜花绿植: 'bouquet',
    图书文具: 'books',
  },
  丽人: {
    美发: 'barber-pole',
    美甲: 'nail-polish',
    美容护肤: 'lotion-bottle',
    足疗按摩: 'hot-springs',
  },
  休闲: {
    电影演出: 'clapper-board',
    KTV: 'microphone',
    棋牌桌游: 'game-die',
    密室剧本: 'key',
    电玩: 'video-game',
    酒吧: 'clinking-beer-mugs',
    洗浴汗蒸: 'bathtub',
  },
  运动: {
    健身: 'man-lifting-weights-light',
    瑜伽: 'woman-in-lotus-position-light',
    羽毛球: 'badminton',
    台球: 'pool-8-ball',
  },
  生活: {
    汽车服务: 'automobile',
    洗衣: 'soap',
    家政保洁: 'broom',
    宠物: 'dog-face',
    维修: 'hammer-and-wrench',
    图文打印: 'printer',
    酒店民宿: 'hotel',
    药店: 'pill',
    口腔: 'tooth',
    早教托班: 'baby-bottle',
    兴趣培训: 'artist-palette',
  },
}

export const serviceGroups: Category[] = Object.entries(services).map(([name, children], group) => ({
  id: group + 1,
  name,
  image: '',
  childlist: Object.entries(children).map(([name, icon], index) => ({
    id: (group + 1) * 100 + index + 1,
    name,
    image: `/demo/emoji/${icon}.svg`,
    childlist: [],
  })),
}))

export const storeServices = serviceGroups.flatMap(({ childlist }) => childlist)

export const serviceByName = (wanted: string) => storeServices.find(({ name }) => name === wanted)
