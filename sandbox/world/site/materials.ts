/*
 * Keeps posts that are ready to be shared, in a table that is the same for every world. Position
 * in the table gives each its id and age when the module loads; the two lookups return such rows,
 * and materialRecord makes one into the finished post once the world's time and the origin for its
 * links are known.
 */
import type { World } from '..'
import type { Material } from '../../../src/api/material'
import { day, now, timeText } from '../clock'
import { fits } from '../fits'

/**
 * The order matters, because findMaterials picks a kind by its position.
 */
export const materialKinds = ['每日分享', '红包活动', '商家招募', '出行加油']

interface Row {
  id: number
  kind: string
  daysAgo: number
  title: string
  lines: string[]
  /** Names of posters. */
  pictures: string[]
  video?: string
}

type Line = [kind: string, title: string, lines: string[], pictures: string[], video?: string]

/** The latest first. */
const lines: Line[] = [
  [
    '每日分享',
    '早安，今天也要好好吃饭',
    ['早安！出门前先领一个Dovena红包，买菜、吃面都能用。', '红包每天都有，记得来拿'],
    ['gift', 'packets', 'tea'],
  ],
  [
    '红包活动',
    '消费有红包，红包变消费券',
    ['在数店付款、在商城购物，都会收到Dovena红包。', '红包每天变成消费券，下一单直接抵。'],
    ['packets'],
  ],
  [
    '商家招募',
    '开店不用等，手机就能办',
    ['有营业执照，有身份证，十分钟就能填完。', '上传商品、查看收款、认识老顾客，都在一部手机里。'],
    ['shelf', 'figures'],
  ],
  [
    '出行加油',
    '加油之前，先看一眼',
    ['附近油站一目了然，每升直降。', '礼金卡自动抵扣，不用手动领券。'],
    ['refuel', 'card'],
  ],
  [
    '每日分享',
    '喝茶的人，春天来得早一点',
    ['古树头春到货了，领券满150减15。', '看看老师傅是怎么泡的：'],
    ['tea'],
    'tea',
  ],
  ['红包活动', '好物免费领，包邮到家', ['免费券当钱花，新人先领一把好伞。'], ['gift']],
  ['商家招募', '生意好不好，数据先知道', ['今天卖了多少、谁是回头客，打开手机就知道。'], ['figures']],
  ['出行加油', '说走就走的周末', ['打车、住店、机票都有优惠，一家人出门更省。'], ['travel']],
  ['每日分享', '当季水果，坏果包赔', ['产地直发，今天下单，后天就能吃上。'], ['fruit'], 'fruit'],
  ['红包活动', '升级会员，每天多领一点', ['数商VIP每天领的红包，是普通用户的3倍。'], ['member']],
  [
    '商家招募',
    '隔壁的小店也在用',
    ['一个收款码，带来更多回头客。', '想了解的老板，扫码找我。'],
    ['street', 'shelf', 'packets', 'figures'],
  ],
  ['每日分享', '晚安，明天的红包已经备好', ['睡前看一眼，明早别忘了领。'], []],
]

/**
 * The first line gets id 9012 and an age of 0.2 days, the second 9011 and 2.5. A line put on top
 * therefore shifts the ids of those below it.
 */
const rows: Row[] = lines.map(([kind, title, lines, pictures, video], index) => ({
  id: 9012 - index,
  ...{ kind, title, lines, pictures, video },
  daysAgo: index * 2.3 + 0.2,
}))

export const materialById = (id: number) => rows.find(row => row.id === id)

/**
 * Kinds count from 1, so 2 means 红包活动. With 0 every kind passes, and a number past the end matches
 * nothing.
 */
export const findMaterials = (kind: number, keyword: string) =>
  rows.filter(
    row => (!kind || row.kind === materialKinds[kind - 1]) && fits(keyword, row.title, ...row.lines),
  )

export function materialRecord(world: World, row: Row, origin: string): Material {
  const { id, title, lines, pictures, video, daysAgo } = row
  const images = pictures.map(name => `${origin}/cdn/demo/poster/${name}.jpg`)
  // A list of one or none, so that without a film the spread below adds no paragraph.
  const film = video ? [`<video src="${origin}/cdn/demo/video/${video}.mp4"></video>`] : []
  // The first line doubles as the description, so each row needs at least one; pictures may be
  // missing.
  return {
    id,
    title,
    images,
    username: 'Dovena素材中心',
    avatar: '/demo/face/artist-palette.svg',
    createtime: timeText(now(world) - daysAgo * day).slice(0, 16),
    desc: lines[0]!,
    share_img: images[0] ?? '',
    content: [title, ...lines, ...film].map(text => `<p>${text}</p>`).join(''),
  }
}
