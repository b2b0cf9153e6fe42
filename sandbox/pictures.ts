import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

const { icons: set } = createRequire(import.meta.url)('@iconify-json/fluent-emoji-flat/icons.json') as {
  icons: Record<string, { body: string }>
}

/** What the set lacks, in its units: a drawing from the sandbox, or of the app's own. */
function own(file: string, place = '') {
  const drawing = readFileSync(new URL(file, import.meta.url), 'utf8')
  return { body: `<g transform="${place}">${drawing.replace(/<\/?svg[^>]*>/g, '')}</g>` }
}
const icons: typeof set = {
  ...set,
  'red-envelope': own('../src/static/home/red-packet.svg', `scale(${1 / 3})`),
  'gift-card': own('../src/static/home/gift-card.svg', 'translate(0 4) scale(.25)'),
  earbuds: own('drawings/earbuds.svg'),
  mop: own('drawings/mop.svg'),
  'barcode-scanner': own('drawings/scanner.svg'),
}

/** The hue that a picture leaves in the eye, and nothing for greys. */
export function hueOf(body: string) {
  let x = 0
  let y = 0
  for (const [, digits = ''] of body.matchAll(/#([0-9a-f]{6})\b/gi)) {
    const [red = 0, green = 0, blue = 0] = digits.match(/../g)!.map(pair => parseInt(pair, 16) / 255)
    x += red - (green + blue) / 2
    y += ((green - blue) * Math.sqrt(3)) / 2
  }
  return Math.hypot(x, y) < 0.2 ? undefined : (Math.atan2(y, x) * 180) / Math.PI
}

export const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`

/** The picture in its 32 × 32 units, centred on a point and turned. */
const place = (body: string, x: number, y: number, size: number, tilt = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${tilt}) scale(${size / 32}) translate(-16 -16)">${body}</g>`

const ground = (hue: number, x: number, y: number) =>
  `<radialGradient id="ground" cx="${x}" cy="${y}" r=".85"><stop stop-color="hsl(${hue} 75% 95%)"/><stop offset="1" stop-color="hsl(${hue} 62% 85%)"/></radialGradient><rect width="100%" height="100%" fill="url(#ground)"/>`

/** How the same goods look from one picture to the next. */
const views = [
  { size: 232, tilt: 0, turn: 0, light: [0.5, 0.42] },
  { size: 250, tilt: -14, turn: 28, light: [0.25, 0.2] },
  { size: 430, tilt: 8, turn: 0, light: [0.7, 0.3] },
  { size: 200, tilt: 12, turn: -32, light: [0.5, 0.8] },
  { size: 290, tilt: -26, turn: 180, light: [0.8, 0.7] },
] as const

function goods(body: string, view: number) {
  const { size, tilt, turn, light } = views[view % views.length]!
  const hue = Math.round((hueOf(body) ?? 215) + turn)
  const shadow = `<radialGradient id="shadow"><stop stop-color="hsl(${hue} 45% 35%)" stop-opacity=".2"/><stop offset="1" stop-color="hsl(${hue} 45% 45%)" stop-opacity="0"/></radialGradient><ellipse cx="200" cy="${200 + size * 0.2}" rx="${size * 0.68}" ry="${size * 0.52}" fill="url(#shadow)"/>`
  return svg(400, 400, ground(hue, light[0], light[1]) + shadow + place(body, 200, 200, size, tilt))
}

export const font = 'PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif'

const plain = (text = '') => text.replace(/[<>&]/g, '')

/** How something goes, from left to right: each step as <icon>:<caption>. */
function flow(steps: string[]) {
  const width = 690 / steps.length
  const parts = steps.map((step, index) => {
    const [icon = '', caption = ''] = plain(step).split(':')
    const x = width * (index + 0.5)
    const arrow = index && `<path d="M${x - width / 2 - 7} 82l14 14-14 14"/>`
    return `${arrow || ''}<circle cx="${x}" cy="96" r="54" stroke="none" fill="#fff"/><g stroke="none" fill="#7a4a35">${place(icons[icon]?.body ?? '', x, 96, 66)}<text x="${x}" y="192">${caption}</text></g>`
  })
  return svg(
    690,
    230,
    `<rect width="690" height="230" fill="#fff4ed"/><g fill="none" stroke="#f2b394" stroke-width="5" stroke-linecap="round" stroke-linejoin="round" font-size="25" font-family="${font}" text-anchor="middle">${parts.join('')}</g>`,
  )
}

/** Something on a table, with what stands around it. Photos are as high as the moment wants them. */
function scene(names: string[]) {
  const [main = '', ...around] = names.map(name => icons[name]?.body ?? '')
  const hue = Math.round(hueOf(main) ?? 30)
  const height = 560 + ((names.join('').length * 53) % 4) * 80
  const places = [
    [452, height * 0.5 + 180, 170, 10],
    [140, height * 0.5 - 180, 140, -14],
  ] as const
  const table = `<rect y="${height * 0.68}" width="600" height="${height}" fill="hsl(${hue} 45% 76%)" opacity=".55"/>`
  const shadow = `<ellipse cx="290" cy="${height * 0.5 + 160}" rx="190" ry="26" fill="hsl(${hue} 45% 35%)" opacity=".16"/>`
  const others = around.map((body, index) => {
    const [x, y, size, tilt] = places[index % places.length]!
    return place(body, x, y, size, tilt)
  })
  return svg(
    600,
    height,
    ground(hue, 0.3, 0.2) + table + shadow + place(main, 290, height * 0.5, 330) + others.join(''),
  )
}

/** Drawings without a ground, to lie over a colour. */
function theme(names: string[]) {
  const places = [
    [630, 160, 190, 12],
    [440, 340, 150, -8],
    [250, 460, 120, 14],
  ] as const
  const marks = places.map(([x, y, size, tilt], index) =>
    place(icons[names[index]!]?.body ?? '', x, y, size, tilt),
  )
  const rings =
    '<g fill="#fff" opacity=".12"><circle cx="640" cy="120" r="230"/><circle cx="80" cy="470" r="180"/></g>'
  return svg(750, 560, `${rings}<g opacity=".5">${marks.join('')}</g>`)
}

const face = (body: string, name: string) =>
  svg(160, 160, ground(15 + ((name.length * 47) % 330), 0.5, 0.3) + place(body, 80, 86, 122))

/** Title, line below it, picture, colours from left to right. */
const banners: Record<string, [title: string, line: string, icon: string, from: string, to: string]> = {
  gift: ['好物免费领', '免费券当钱花，包邮到家', 'wrapped-gift', '#ff6a2b', '#fa2c19'],
  tea: ['春山好茶', '古树头春，先领券再下单', 'teapot', '#3f9d6b', '#1f6f4a'],
  fruit: ['当季鲜果', '产地直发，坏果包赔', 'strawberry', '#ff9a2b', '#f2680c'],
  street: ['逛数店 领红包', '到店付款，红包当场到账', 'convenience-store', '#ff7a3d', '#f0391f'],
  alliance: ['认准联盟数店', '每一次到店消费，都有回馈', 'shopping-bags', '#ff9a2b', '#f2680c'],
  active: ['领取活跃值', '活跃值越高，收益来得越快', 'fire', '#ff8a3c', '#e8200f'],
  recharge: ['充值活动', '充得越多，送得越多', 'yen-banknote', '#ff8a3c', '#e8200f'],
  business: ['生意，从一个码开始', '零成本入驻，老顾客常回来', 'department-store', '#4d7dff', '#2b4fd8'],
  live: ['正在直播', '山野茶铺 · 边看边领红包', 'studio-microphone', '#ff7a7a', '#e5235d'],
  rooms: ['逛逛直播间', '好物当面讲，边看边领红包', 'television', '#ff7a7a', '#e5235d'],
  newcomer: ['新人好礼', '注册送60张免费券，先换把好伞', 'umbrella', '#ff9f1c', '#f2710c'],
  safety: ['守好您的钱包', '陌生来电，多问一句', 'shield', '#4d7dff', '#2b4fd8'],
  rules: ['公平买卖', '平台规则，人人遵守', 'balance-scale', '#3f9d6b', '#1f6f4a'],
  software: ['数店软件', '一部手机，开好一家店', 'convenience-store', '#ff7a3d', '#f0391f'],
  'class-a': ['A类软件', '免费使用，先把店开起来', 'seedling', '#3f9d6b', '#1f6f4a'],
  'class-b': ['B类软件', '上架更多，还送160元红包', 'rocket', '#ff8a3c', '#e8200f'],
  'class-c': ['C类软件', '一座城的生意，从这里开始', 'crown', '#3a2d28', '#1d1613'],
  shelf: ['商品上架', '拍张照片，三步就能卖', 'camera', '#2fb5a8', '#14807a'],
  figures: ['经营数据', '每天的收款，一眼看清', 'bar-chart', '#4d7dff', '#2b4fd8'],
  coaching: ['辅导奖励', '带新商家上手，收益归您', 'light-bulb', '#ff9a2b', '#f2680c'],
  visiting: ['地推奖励', '每带来一户，都有奖励', 'handshake', '#3f9d6b', '#1f6f4a'],
  packets: ['开通送红包', '购物当钱花', 'red-envelope', '#ff7a3d', '#f0391f'],
  'on-air': ['直播带货', '开通小Dov车，边播边卖', 'studio-microphone', '#ff7a7a', '#e5235d'],
  sets: ['送25套软件', '每套激活一位数商VIP', 'package', '#ff9a2b', '#f2680c'],
  region: ['地区服务', '守好一座城的生意', 'cityscape', '#4d7dff', '#2b4fd8'],
  mentor: ['多问问好友', '加上微信，随时请教', 'speech-balloon', '#2fb5a8', '#14807a'],
  adviser: ['联系客服', '装修、上架，有问题就问', 'headphone', '#2f9e6e', '#17694a'],
  member: ['升级会员', '每天领的红包，最多是4倍', 'crown', '#3a2d28', '#1d1613'],
  card: ['礼金卡免费领', '加油、话费都能抵扣', 'credit-card', '#ff8a3c', '#e8200f'],
  refuel: ['去附近加油站', '全国站点，每升直降', 'motorway', '#2f9e6e', '#17694a'],
  fuelcard: ['加一次，省一次', '礼金卡自动抵扣', 'oncoming-automobile', '#4d7dff', '#2b4fd8'],
  takeaway: ['好好吃饭', '点外卖前，先领红包', 'hamburger', '#ff9a2b', '#f2680c'],
  phone: ['给手机充值', '话费特价，礼金卡还能抵扣', 'mobile-phone', '#4d7dff', '#2b4fd8'],
  power: ['在家交电费', '不用出门，礼金卡还能抵扣', 'light-bulb', '#2fb5a8', '#14807a'],
  coupons: ['先领券，再下单', '好价天天更新', 'shopping-cart', '#ff8a3c', '#e8200f'],
  tb: ['去淘宝领券', '笔笔立减', 'shopping-bags', '#ff9a2b', '#f2680c'],
  jd: ['去京东领券', '天天有特价', 'package', '#ff7a7a', '#c9181e'],
  dy: ['去抖音领红包', '刷到喜欢的就买', 'red-heart', '#4a4d68', '#1d1f2b'],
  travel: ['说走就走', '打车、住店、机票都有优惠', 'beach-with-umbrella', '#2fb5a8', '#14807a'],
}

type Banner = (typeof banners)[string]

const slope = (from: string, to: string, turned = 0) =>
  `<linearGradient id="ground" gradientTransform="rotate(${turned})"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient><rect width="100%" height="100%" fill="url(#ground)"/>`

/** As large as it may be beside the picture, with a letter of air: Chinese letters are as wide as they are high. */
function slogan([title, line, icon]: Banner, x: number, y: number, most: number, room = Infinity) {
  const size = Math.min(most, room / (title.length + 1), room / (line.length + 1) / 0.54)
  return `<g fill="${icon === 'crown' ? '#f7d9a3' : '#fff'}" font-family="${font}"><text x="${x}" y="${y}" font-size="${size}" font-weight="600">${title}</text><text x="${x}" y="${y + size * 1.08}" font-size="${size * 0.54}">${line}</text></g>`
}

const banner = (about: Banner) =>
  svg(
    702,
    240,
    `${slope(about[3], about[4])}<circle cx="570" cy="120" r="150" fill="#fff" opacity=".1"/>${slogan(about, 44, 112, 48)}${place(icons[about[2]]!.body, 570, 120, 160, 8)}`,
  )

/** A banner with room to breathe. */
const board = (about: Banner) =>
  svg(
    700,
    351,
    `${slope(about[3], about[4])}<g fill="#fff" opacity=".1"><circle cx="556" cy="190" r="240"/><circle cx="556" cy="190" r="160"/></g>${slogan(about, 44, 158, 60, 430)}${place(icons[about[2]]!.body, 556, 180, 210, 8)}`,
  )

/** A banner that takes less room. */
const strip = (about: Banner) =>
  svg(
    702,
    144,
    `${slope(about[3], about[4])}<circle cx="620" cy="72" r="132" fill="#fff" opacity=".1"/>${slogan(about, 32, 66, 38)}${place(icons[about[2]]!.body, 600, 72, 104, 8)}`,
  )

/** Stands over an article. */
const cover = (about: Banner) =>
  svg(
    776,
    436,
    `${slope(about[3], about[4], 20)}<g fill="#fff" opacity=".1"><circle cx="600" cy="230" r="260"/><circle cx="600" cy="230" r="170"/></g>${slogan(about, 52, 212, 64, 470)}${place(icons[about[2]]!.body, 610, 226, 230, 8)}`,
  )

/** The upper part of a poster, with room below for a QR code. */
const poster = (about: Banner) =>
  svg(
    500,
    667,
    `${slope(about[3], about[4], 70)}<g fill="#fff" opacity=".1"><circle cx="250" cy="430" r="230"/><circle cx="250" cy="430" r="165"/><circle cx="470" cy="40" r="110"/></g>${slogan(about, 40, 112, 54, 460)}${place(icons[about[2]]!.body, 250, 420, 270, -6)}${place(icons['sparkles']!.body, 400, 270, 70, 10)}${place(icons['red-envelope']!.body, 90, 560, 90, -18)}${place(icons['coin']!.body, 415, 575, 74, 12)}`,
  )

/** The warm ground behind the head of a page. */
export const wash = svg(750, 620, slope('#ffcdb5', '#f6f6f6', 90))

const rays = Array.from(
  { length: 12 },
  (_, index) => `<path d="M270 450L226-100h88z" transform="rotate(${index * 30} 270 450)"/>`,
).join('')

/** What may lie over a page. */
const popup = (about: Banner) =>
  svg(
    540,
    800,
    `${slope(about[3], about[4], 90)}<g fill="#fff"><g opacity=".08">${rays}</g><circle cx="270" cy="420" r="176" opacity=".16"/><circle cx="270" cy="420" r="140" opacity=".92"/></g>${slogan(about, 48, 128, 60, 492)}${place(icons[about[2]]!.body, 270, 420, 180)}<rect x="110" y="644" width="320" height="88" rx="44" fill="#fff3d6"/><text x="270" y="700" text-anchor="middle" font-size="34" font-weight="600" font-family="${font}" fill="#d4250f">${about[0].startsWith('领取') ? '立即领取' : '立即查看'}</text>`,
  )

/** A small card that leads to an offer. */
function tile(icon: string, title: string, line: string) {
  const hue = Math.round(hueOf(icon) ?? 215)
  const words = `<text x="24" y="58" font-size="30" font-weight="600">${title}</text><text x="24" y="96" font-size="23" opacity=".6">${line}</text>`
  return svg(
    344,
    176,
    `${slope(`hsl(${hue} 100% 97%)`, `hsl(${hue} 90% 89%)`, 30)}<g fill="#1f1f1f" font-family="${font}">${words}</g>${place(icon, 274, 112, 92, 8)}`,
  )
}

type Point = [icon: string, title: string, line: string]

/** What a membership brings, or how to come by something, point by point. */
const brochures: Record<string, { title: string; line: string; points: Point[] }> = {
  member: {
    title: '数商VIP 会员权益',
    line: '每天多领一点，好友也有份',
    points: [
      ['red-envelope', '每日红包 3 倍', '每天在首页领一次，是普通用户的三倍'],
      ['handshake', '请好友抢红包', '好友抢到多少，您就得多少'],
      ['crown', '一次开通，不会自动扣费', '随时可以再升级为数店SVIP'],
    ],
  },
  software: {
    title: '数店SVIP 软件服务',
    line: '一部手机，开好一家店',
    points: [
      ['mobile-phone', '一个收款码就够', '微信、支付宝都能付，每一笔都有记录'],
      ['bar-chart', '经营数据看得清', '今日订单、营业额、顾客来源一目了然'],
      ['loudspeaker', '老顾客常回来', '红包和优惠，直接发到顾客手机上'],
      ['red-envelope', '每日红包 4 倍', '每天在首页领一次，数店SVIP领得最多'],
      ['handshake', '为别人激活数商VIP', '购买数商名额，输入手机号就好'],
    ],
  },
  identity: {
    title: '怎样获得 DovenaID',
    line: '一分钟，消费就有补贴',
    points: [
      ['mobile-phone', '下载 DovenaKTZ', '在浏览器里打开官网，就能下载'],
      ['key', '用手机号登录', '第一次登录，账号就有了'],
      ['identification-card', '打开“我的”', '“会员详情”旁边的数字，就是您的ID'],
      ['check-mark-button', '回到这里填上ID', '验证并绑定，再付款'],
    ],
  },
}

function brochure({ title, line, points }: (typeof brochures)[string]) {
  const rows = points.map(([icon, name, more], index) => {
    const y = 250 + index * 184
    return `<rect x="24" y="${y}" width="702" height="164" rx="24" fill="#fff"/>${place(icons[icon]!.body, 108, y + 82, 92)}<text x="186" y="${y + 74}" font-size="34" font-weight="600">${name}</text><text x="186" y="${y + 118}" font-size="26" fill="#666">${more}</text>`
  })
  const head = `<text x="375" y="112" font-size="48" font-weight="700">${title}</text><text x="375" y="170" font-size="30" fill="#a13d0c">${line}</text>`
  return svg(
    750,
    250 + points.length * 184,
    `${slope('#ffe9dc', '#f6f6f6', 90)}<g font-family="${font}" fill="#1f1f1f"><g text-anchor="middle">${head}</g>${rows.join('')}</g>`,
  )
}

/** Stands in for whatever isn't there. */
export const blank = svg(
  400,
  400,
  '<rect width="400" height="400" fill="#f4f4f4"/><path fill="#e2e2e2" d="M130 250l50-62 36 42 22-26 40 46z"/><circle cx="238" cy="164" r="14" fill="#e2e2e2"/>',
)

/**
 * Draws /goods/<icon>/<view>, /face/<icon>, /emoji/<icon>, /banner/<name>, /board/<name>, /cover/<name>, /strip/<name>,
 * /poster/<name>, /popup/<name>, /brochure/<name>, /tile/<icon>/<title>/<line>, /flow/<step>/<step>,
 * /scene/<icon>/<icon> and /theme/<icon>/<icon>. Icons go by their names in the set.
 */
export function picture(path: string) {
  const [, kind, ...parts] = path.replace(/\.svg$/, '').split('/')
  const [name = '', view = '0'] = parts
  if (kind === 'flow') return flow(parts)
  if (kind === 'scene') return scene(parts)
  if (kind === 'theme') return theme(parts)
  if (kind === 'banner' && Object.hasOwn(banners, name)) return banner(banners[name]!)
  if (kind === 'board' && Object.hasOwn(banners, name)) return board(banners[name]!)
  if (kind === 'cover' && Object.hasOwn(banners, name)) return cover(banners[name]!)
  if (kind === 'strip' && Object.hasOwn(banners, name)) return strip(banners[name]!)
  if (kind === 'poster' && Object.hasOwn(banners, name)) return poster(banners[name]!)
  if (kind === 'popup' && Object.hasOwn(banners, name)) return popup(banners[name]!)
  if (kind === 'brochure' && Object.hasOwn(brochures, name)) return brochure(brochures[name]!)
  if (!Object.hasOwn(icons, name)) return blank
  const { body } = icons[name]!
  if (kind === 'goods') return goods(body, parseInt(view) || 0)
  if (kind === 'tile') return tile(body, plain(parts[1]), plain(parts[2]))
  if (kind === 'emoji') return svg(32, 32, body)
  return kind === 'face' ? face(body, name) : blank
}
