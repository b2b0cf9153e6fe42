/*
 * Holds the fixed setup that the app's pages are drawn from: settings, colours, categories,
 * banners, tiles and posters. Nearly all of it is computed once, when the module loads, and shared
 * by all worlds, so it must not be altered in place. The order of declarations matters, since the
 * adverts call shelf while loading and shelf looks in the finished categories. What may lead to a
 * page on this server is a function instead, because the origin is known only to the caller.
 */
import type { AdData, AppConfig, AppStyle, Category, PosterTemplate } from '../../../src/api/common'
import type { BannerPlace, PlaceBanner, RegionTile } from '../../../src/api/offers'
import { withQuery } from '../../../src/platform/url'

// What the operator of the platform has set up.

export const appConfig: AppConfig = {
  domain: '',
  comment_switch: 'Y',
  mp_weixin_id: 'gh_sandbox',
  user_agreement: 14,
  privacy_protection: 15,
  tel_phone: '400-800-8888',
  working_hours: '周一至周日 9:00-21:00',
}

/**
 * Colours come as words for the text and as hex values for the bars and backgrounds. An empty
 * string stands where no image is set.
 */
export const appStyle: AppStyle = {
  user_font_color: 'dark',
  cart_font_color: 'dark',
  find_font_color: 'dark',
  groups_font_color: 'light',
  user_nav_color: '#ffdccb',
  cart_nav_color: '#f7f7f7',
  find_nav_color: '#ffffff',
  groups_nav_color: '#fa2c19',
  user_nav_image: '',
  cart_nav_image: '',
  groups_nav_image: '',
  user_bg_color: '#ffdccb',
  user_bg_image: '',
  category_style: '1',
}

/** Names and pictures; the numbers follow from the place, but for the free mall's. */
const tree: Record<string, [icon: string, children: Record<string, string>]> = {
  茶酒饮品: [
    'teacup-without-handle',
    {
      普洱茶: 'teapot',
      绿茶: 'leaf-fluttering-in-wind',
      红茶: 'hot-beverage',
      白酒: 'sake',
      果酒葡萄酒: 'wine-glass',
      啤酒: 'beer-mug',
    },
  ],
  生鲜水果: [
    'red-apple',
    {
      时令水果: 'grapes',
      新鲜蔬菜: 'leafy-green',
      肉禽蛋品: 'cut-of-meat',
      海鲜水产: 'shrimp',
      粮油调味: 'sheaf-of-rice',
    },
  ],
  休闲零食: [
    'cookie',
    {
      坚果炒货: 'chestnut',
      饼干糕点: 'moon-cake',
      糖果巧克力: 'chocolate-bar',
      肉脯卤味: 'poultry-leg',
      蜂蜜: 'honey-pot',
    },
  ],
  数码家电: [
    'headphone',
    {
      耳机音响: 'headphone',
      手机配件: 'mobile-phone',
      电脑办公: 'laptop',
      收银设备: 'printer',
      智能穿戴: 'watch',
      厨房电器: 'cooking',
    },
  ],
  服饰鞋包: [
    't-shirt',
    {
      女装: 'dress',
      男装: 't-shirt',
      运动鞋: 'running-shoe',
      箱包: 'handbag',
      帽子围巾: 'scarf',
      内衣袜子: 'socks',
    },
  ],
  美妆个护: [
    'lipstick',
    { 面部护肤: 'lotion-bottle', 彩妆: 'lipstick', 口腔护理: 'toothbrush', 洗护: 'soap', 香氛: 'hibiscus' },
  ],
  家居生活: [
    'couch-and-lamp',
    {
      床品家纺: 'bed',
      家具灯具: 'light-bulb',
      收纳清洁: 'broom',
      绿植花卉: 'potted-plant',
      餐具: 'fork-and-knife-with-plate',
      运动健身: 'basketball',
    },
  ],
  母婴玩具: [
    'teddy-bear',
    { 奶粉辅食: 'baby-bottle', 儿童玩具: 'puzzle-piece', 童装: 'jeans', 文具: 'pencil' },
  ],
  免费商城: ['wrapped-gift', { 免费券专区: 'admission-tickets', 新人好礼: 'ribbon' }],
}

/**
 * A fixed id, so that the free mall keeps it wherever it stands in the tree. By its place, the
 * ninth, it would get 18.
 */
const freeMall = 196

/**
 * The view is fixed at 0, so a category shows the first picture in the folder of its icon.
 */
const picture = (icon: string) => `/demo/goods/${icon}/0.svg`

/**
 * Ids follow from the order in the tree, so a new category belongs at the end: one put in between
 * would shift the ids of those after it, and links that carry a category_id would lead elsewhere.
 * Names must stay unlike integers too, as Object.entries lists such keys before the others.
 */
export const categories: Category[] = Object.entries(tree).map(([name, [icon, children]], index) => {
  // The first category gets 10 and the eighth 17.
  const id = name === '免费商城' ? freeMall : 10 + index
  // A child's id holds its parent's: the second child of category 10 is 10 * 100 + 1 + 1 = 1002,
  // and the first of the free mall is 19601. Up to a hundred children fit before the ids run into
  // those of the next category.
  const childlist = Object.entries(children).map(([name, icon], place) => ({
    id: id * 100 + place + 1,
    name,
    image: picture(icon),
    childlist: [],
  }))
  return { id, name, image: picture(icon), childlist }
})

/**
 * Each word is wrapped in an object of its own, since the list is made of rows with a keywords
 * field and not of bare strings.
 */
export const searchWords = ['普洱茶', '降噪耳机', '时令水果', '保温杯', '运动鞋', '中秋礼盒'].map(
  keywords => ({
    keywords,
  }),
)

/** Where the goods of a category are listed. */
export const shelf = (category_name: string) =>
  withQuery('/pages/product/list', {
    data: { category_id: categories.find(({ name }) => name === category_name)!.id, category_name },
  })

/** Where money pays for it: hardly anybody has points enough. */
const membership = '/pages/user/huiyuan/shengji?status=2'

/**
 * Only for adverts, which name their fields media and url. The banners of stores and of the free
 * shop use item_image and location_url, so the shapes can't be swapped.
 */
const banner = (name: string, url: string) => ({ media: `/demo/banner/${name}.svg`, url })

/**
 * The category names given to shelf must match keys of the tree to the letter. A name that isn't
 * there makes shelf read the id of undefined, which throws while the module loads and not just
 * when a banner is tapped.
 */
export const adverts: AdData = {
  openAdverts: {},
  pageAdverts: [banner('tea', shelf('茶酒饮品'))],
  categoryAdverts: [banner('fruit', shelf('生鲜水果'))],
  firstAdverts: [banner('street', '/pages/tuandian')],
  otherAdverts: [{ media: '/demo/strip/member.svg', url: membership }],
}

/**
 * Two of these lead to pages within the app; the business banner gets the caller's origin in front
 * because its page lies on this server.
 */
export const storeBanners = (origin: string) => [
  { item_image: '/demo/banner/street.svg', location_url: '/pages/page/dovenaRed' },
  { item_image: '/demo/banner/business.svg', location_url: `${origin}/outside/shangwu` },
  { item_image: '/demo/banner/tea.svg', location_url: shelf('茶酒饮品') },
]

/** Pictures by their place. Where one leads out of the app, it does so by a page on this server. */
const places: Record<BannerPlace, [picture: string, page: string][]> = {
  Index_vertical: [
    ['popup/gift', '/pages/freeshop'],
    ['popup/member', membership],
    ['popup/business', 'outside/official'],
  ],
  newlink_banner: [
    ['banner/card', '/pages/gift/receive'],
    ['banner/member', membership],
  ],
  newlink: [
    ['board/refuel', ''],
    ['board/fuelcard', ''],
  ],
  budget_takeout: [
    ['banner/takeaway', ''],
    ['banner/street', '/pages/tuandian'],
  ],
  travel_discounts: [
    ['banner/travel', ''],
    ['banner/card', '/pages/gift/receive'],
  ],
  phone_bill: [
    ['banner/power', '/pages/eleChargeBill/eleChargeBill'],
    ['banner/card', '/pages/gift/receive'],
  ],
  tb: [
    ['banner/coupons', ''],
    ['banner/jd', '/pages/cps/jingdong'],
  ],
  pdd: [
    ['banner/coupons', '/pages/cps/pinduoduo1'],
    ['banner/dy', '/pages/cps/douyin'],
  ],
  jd: [
    ['banner/coupons', '/pages/cps/jingdong1'],
    ['banner/tb', '/pages/cps/taobao'],
  ],
  dy: [
    ['banner/coupons', ''],
    ['banner/tb', '/pages/cps/taobao'],
  ],
  power: [
    ['banner/phone', '/pages/phoneBill/phoneBill'],
    ['banner/member', membership],
  ],
}

/**
 * The place is any string, so hasOwn keeps inherited names such as "toString" from being taken for
 * an entry; an unknown place gives an empty list. Only pages that start with "outside/" get the
 * origin: "outside/official" becomes the origin, a slash and that path, while "/pages/tuandian"
 * and the empty string stay as they are.
 */
export const placeBanners = (place: string, origin: string): PlaceBanner[] =>
  (Object.hasOwn(places, place) ? places[place as BannerPlace] : []).map(([picture, page]) => ({
    image: `/demo/${picture}.svg`,
    url: page.startsWith('outside/') ? `${origin}/${page}` : page,
  }))

/**
 * Whether a page is given decides two fields at once. With one, third_id is the page and the
 * platform is "self"; without one, third_id falls back to the icon and the platform is "union". So
 * 淘宝 carries "/pages/cps/taobao" and "self", but 唯品会 carries "handbag" and "union". The name and
 * the line are also parts of the image path, so changing either changes the picture asked for, and
 * a slash in them would break the path into more pieces.
 */
const tile = (name: string, line: string, icon: string, page?: string) => ({
  name,
  image: `/demo/tile/${icon}/${name}/${line}.svg`,
  third_id: page ?? icon,
  third_platform: page ? 'self' : 'union',
})

/**
 * The array's order is kept as it is, for nothing here sorts it. The fourth argument makes a tile
 * lead to a page of the app.
 */
export const regionTiles: RegionTile[] = [
  tile('唯品会', '品牌特卖', 'handbag'),
  tile('京东外卖', '新客立减', 'takeout-box'),
  tile('奈雪的茶', '现制好茶', 'bubble-tea'),
  tile('全国演唱会门票', '热门场次', 'microphone'),
  tile('汽车加油', '每升立省', 'fuel-pump', '/pages/page/refuel'),
  tile('话费充值', '到账还返现', 'mobile-phone', '/pages/phoneBill/phoneBill'),
  tile('淘宝', '笔笔领券', 'shopping-bags', '/pages/cps/taobao'),
  tile('拼多多', '爆款再减', 'wrapped-gift', '/pages/cps/pinduoduo'),
  tile('京东', '天天特价', 'delivery-truck', '/pages/cps/jingdong'),
  tile('抖音', '红包好物', 'red-heart', '/pages/cps/douyin'),
  tile('电费充值', '特价交电费', 'high-voltage', '/pages/eleChargeBill/eleChargeBill'),
  tile('电影票', '低至五折', 'clapper-board'),
  tile('省钱外卖', '红包天天领', 'pot-of-food', '/pages/page/takeaway'),
  tile('出行优惠', '打车住店更省', 'taxi', '/pages/page/Travel'),
  tile('快递寄件', '上门取件', 'package'),
]

/**
 * The last two addresses carry ids of goods and of an article, which have to exist elsewhere in
 * the sandbox; the first banner has no address at all.
 */
export const freeShopBanners = [
  { item_image: '/demo/board/gift.svg', location_url: '' },
  { item_image: '/demo/board/newcomer.svg', location_url: '/pages/product/goods?id=304' },
  { item_image: '/demo/board/member.svg', location_url: '/pages/article/details?id=30' },
]

/**
 * One drawing serves as background and as thumbnail, so both change together. Canvas and thumbnail
 * sizes are plain numbers that must keep fitting the drawing's proportions.
 */
const poster = (name: string): PosterTemplate => ({
  template: 'corvexqrlist001',
  background_url: `/demo/poster/${name}.svg`,
  logo_src: '/assets/addons/corvex/img/common/logo.png',
  canvas_width: 500,
  canvas_height: 820,
  thumbnail_url: `/demo/poster/${name}.svg`,
  thumbnail_width: 66,
})

/**
 * Four share the tall canvas of 500 by 820. The last uses another template with a square canvas
 * and neither background nor logo, so it can't come from the helper.
 */
export const posters: PosterTemplate[] = [
  ...['gift', 'member', 'tea', 'fruit'].map(poster),
  {
    template: 'corvexqr',
    background_url: '',
    logo_src: '',
    canvas_width: 400,
    canvas_height: 400,
    thumbnail_url: '/demo/goods/mobile-phone/0.svg',
    thumbnail_width: 88,
  },
]

/** What merchants invite people with, and what is said with it. WeChat and albums take no drawings. */
export const invitePosters = [
  '充话费，加油先领10000元红包',
  '到店扫码，每笔都有现金补贴',
  '身边好店都在这里，边逛边省',
  '新人注册就有免费券',
  '邀请好友，一起赚收益',
].map((text, index) => ({ image: `/demo/poster/${index + 1}.jpg`, text }))
