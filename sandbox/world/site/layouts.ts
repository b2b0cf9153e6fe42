/*
 * Builds pages as plain data: settings for the page, and an ordered list of modules that each have
 * a type, params, a style and data. Small helpers make the shapes that recur, and part joins them
 * into modules. Pages are functions of the world, so goods cards and closing times are worked out
 * anew on each call. The home page has a function of its own, and the others are picked by number
 * through layoutOf.
 */
import type { World } from '..'
import type { PageLayout, PageModule } from '../../../src/api/common'
import type { Module, ModuleData, ModuleType } from '../../../src/api/layout'
import { now } from '../clock'
import { goodsById } from '../goods/goods'
import { goodsCard } from '../goods/showcase'
import { adverts, categories, shelf } from './site'

// The pages that the operator has put together out of modules.

const rounded = { 'border-radius': '12px', margin: '10px 12px', 'background-color': '#ffffff' }
/**
 * Has the margins of the rounded card without its background and corners, so that both kinds of
 * module line up at the sides.
 */
const plain = { margin: '10px 12px' }

/**
 * The type parameter ties data to type, so a menu's entries can't be passed to a video. A style
 * that is given replaces the default as a whole and isn't merged with it: whoever wants the card
 * plus a padding has to spread rounded again, and an empty object leaves no style at all.
 */
const part = <Type extends ModuleType>(
  type: Type,
  data: ModuleData[Type],
  { style = rounded, params = {} }: Partial<Pick<PageModule, 'style' | 'params'>> = {},
): Module<Type> => ({ type, params, style, data })

/**
 * A heading has no data; its text and link travel in params. Its own style keeps it off the white
 * card that part would otherwise give it.
 */
const title = (text: string, url = '') =>
  part('categoryTitle', null, { params: { title: text, url }, style: { margin: '16px 14px 0' } })

/**
 * The name is that of a file without its ending: 'tea' gives /demo/banner/tea.svg.
 */
const banner = (name: string, url: string) => ({ media: `/demo/banner/${name}.svg`, url })
/**
 * The view chooses among the pictures of one icon, counted from 0: 'teapot' with view 1 gives
 * /demo/goods/teapot/1.svg.
 */
const picture = (icon: string, view = 0) => `/demo/goods/${icon}/${view}.svg`
/**
 * Always takes view 0 of the icon, since picture is called without a second argument.
 */
const entry = (name: string, icon: string, url: string) => ({ name, image: picture(icon), url })

/**
 * Cards come in the order of the ids, so the lists below also set the order of the goods. Each id
 * has to exist in the world: the exclamation mark only quiets the type checker, and a missing one
 * would reach goodsCard as undefined.
 */
const cards = (world: World, ids: number[], type?: 'groups') =>
  ids.map(id => goodsCard(world, goodsById(world, id)!, type))

/**
 * Modules get this very object's params and style, not copies, and the same goes for rounded and
 * plain. Code that changed the style of a finished layout would change it for other modules and
 * for later calls too, so treat layouts as read-only.
 */
const twoColumns = { params: { colthree: 2, colmargin: 20 }, style: plain }

/**
 * The banner starts with the gift picture, followed by the adverts for pages and then those for
 * categories. The ids passed to cards are fixed, so removing one of these goods from the world
 * means changing the list here as well. Modules with null data, such as advertBanner and likes,
 * carry nothing but their params and style.
 */
export const homeLayout = (world: World): PageLayout => ({
  page: {
    params: { navigationBarTitleText: '免费商城', share_title: '好物免费领，消费有回报' },
    style: {
      navigationBarTextStyle: '#000000',
      navigationBarBackgroundColor: '#ffdccb',
      navigationBackgroundImage: '',
    },
  },
  item: [
    part('banner', [banner('gift', '/pages/freeshop'), ...adverts.pageAdverts, ...adverts.categoryAdverts], {
      params: { interval: 4000, height: '120px' },
    }),
    part(
      'menu',
      [
        entry('领红包', 'red-envelope', '/pages/user/getredpacket/getredpacket'),
        entry('拼团', 'busts-in-silhouette', '/pages/apps/groups/index'),
        entry('签到', 'spiral-calendar', '/pages/user/signin/signin'),
        entry('加油', 'fuel-pump', '/pages/page/refuel'),
        entry('充话费', 'mobile-phone', '/pages/phoneBill/phoneBill'),
      ],
      { params: { colthree: 5 }, style: { ...rounded, padding: '12px 0' } },
    ),
    part('notice', [{ title: '消费有补贴，每天都能领', url: '/pages/page/xiaofeiBuTie' }]),
    part('groups', cards(world, [501, 401, 1001, 603], 'groups'), { params: { title: '大家一起拼' } }),
    part('advertBanner', null, { params: { height: '120px' } }),
    title('自营好物', '/pages/shop/index?id=1'),
    part('goods', cards(world, [101, 102]), twoColumns),
    part('advertImage', null),
    title('猜你喜欢'),
    part('likes', null, twoColumns),
  ],
})

/** Pages by their number: a campaign, and one that shows every module once. */
const layouts: Record<number, (world: World) => PageLayout> = {
  // The seckill closes 3000 seconds, or 50 minutes, after the moment of the call. Since that is
  // counted anew each time, a page that is fetched again starts over with the full time. Goods may
  // stand in several modules: 401 is in the seckill and again among the goods below, with a card
  // made for each.
  1: world => ({
    page: {
      params: { navigationBarTitleText: '春山好茶节', share_title: '春山好茶节，头春新茶满150减15' },
      style: {
        navigationBarTextStyle: '#ffffff',
        navigationBarBackgroundColor: '#2d7d54',
        navigationBackgroundImage: '',
        pageBackgroundColor: '#e6f2ea',
        pageBackgroundImage: '',
      },
    },
    item: [
      part('image', [{ media: '/demo/board/tea.svg', url: '' }], { style: {} }),
      part('notice', [
        { title: '活动期间每晚八点，山野茶铺直播开汤', url: '/pages/shop/index?id=4' },
        { title: '满 150 减 15，先领券再下单', url: '/pages/user/coupon/apply?id=401' },
      ]),
      part(
        'seckill',
        { endtime: now(world) + 3000, goods: cards(world, [405, 401, 403, 402]) },
        {
          params: { title: '整点秒杀' },
        },
      ),
      part(
        'activity',
        [
          {
            title: '领券中心',
            note: '满 150 减 15',
            image: picture('ticket'),
            url: '/pages/user/coupon/apply?id=401',
          },
          {
            title: '茶友说',
            note: '喝过的人怎么讲',
            image: picture('speech-balloon'),
            url: '/pages/product/comment?id=401',
          },
        ],
        { params: { colthree: 2 }, style: plain },
      ),
      title('一壶好茶', '/pages/shop/index?id=4'),
      part('goods', cards(world, [401, 402, 403, 404]), twoColumns),
      title('茶点配茶'),
      part('goods', cards(world, [601, 602, 603]), {
        params: { colthree: 1, colmargin: 10 },
        style: plain,
      }),
      part('article', '<p><b>活动说明</b></p><p>活动商品付款后 48 小时内发出，数量有限，售完即止。</p>', {
        style: { ...rounded, padding: '14px' },
      }),
    ],
  }),
  // The menu takes the first eight categories and gets its links from shelf, while classify takes
  // the first four as they are. For the bargain, prices change places: a card with a price of 20
  // and an underlined price of 30 gets a price of 30 and a bargain price of 20. The spread comes
  // first so that the new price wins over the card's. The seckill here closes 1500 seconds, or 25
  // minutes, after the call.
  2: world => ({
    page: {
      params: { navigationBarTitleText: '模块一览', share_title: '模块一览' },
      style: {
        navigationBarTextStyle: '#000000',
        navigationBarBackgroundColor: '#ffffff',
        navigationBackgroundImage: '',
        pageBackgroundColor: '#f6f6f6',
        pageBackgroundImage: '',
      },
    },
    item: [
      part('search', null, { style: plain }),
      part('banner', [banner('tea', '/pages/page/index?id=1'), banner('fruit', '')], {
        params: { height: '120px' },
      }),
      part(
        'menu',
        categories.slice(0, 8).map(({ name, image }) => ({ name, image, url: shelf(name) })),
        {
          params: { colthree: 4 },
          style: { ...rounded, padding: '12px 0' },
        },
      ),
      part('notice', [{ title: '消费有补贴，每天都能领', url: '' }]),
      part('image', [banner('member', ''), banner('street', '')], { params: { colthree: 2 }, style: plain }),
      part('video', { media: '/demo/video/merchant.mp4', poster: '/demo/board/newcomer.svg' }),
      part(
        'headlines',
        [
          {
            title: '头春茶为什么贵？一位茶农的账本',
            note: '好物研究所',
            image: picture('teapot', 1),
            url: '/pages/article/details?id=14',
          },
          {
            title: '坏果包赔怎么赔，一图看懂',
            note: '购物指南',
            image: picture('red-apple', 1),
            url: '/pages/article/details?id=15',
          },
        ],
        { style: { ...rounded, padding: '4px 14px' } },
      ),
      part(
        'activity',
        [
          { title: '免费商城', note: '免费券当钱花', image: picture('wrapped-gift'), url: '/pages/freeshop' },
          {
            title: '逛数店',
            note: '到店领红包',
            image: picture('convenience-store'),
            url: '/pages/tuandian',
          },
        ],
        { style: plain },
      ),
      title('逛分类'),
      part('classify', categories.slice(0, 4), {
        params: { colthree: 4 },
        style: { ...rounded, padding: '14px' },
      }),
      part('seckill', { endtime: now(world) + 1500, goods: cards(world, [1, 702, 801, 905]) }),
      part(
        'bargain',
        cards(world, [502, 204, 1002]).map(card => ({
          ...card,
          price: card.underlined_price,
          bargain_price: card.price,
        })),
      ),
      part('division', null, { style: plain }),
      title('精选好物'),
      part('goods', cards(world, [1001, 1101]), twoColumns),
      part('article', '<p>这里是一段图文。</p>', { style: { ...rounded, padding: '14px' } }),
      part('empty', null, { style: { height: '10px' } }),
      part('division', null, { params: { title: '猜你喜欢' }, style: {} }),
      part('likes', null, twoColumns),
    ],
  }),
}

/**
 * Only the page that was asked for is built. A number without a page gives undefined, which
 * callers have to handle; the home page isn't among the numbers.
 */
export const layoutOf = (world: World, id: number) => layouts[id]?.(world)
