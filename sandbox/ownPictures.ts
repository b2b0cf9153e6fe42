import { readFileSync } from 'node:fs'
import emotions from '../src/static/json/emotions.json'
import { drawings, schoolPicture, type Photo } from '../src/static/pictures'
import { blank, picture, wash } from './pictures'

const folder = '/assets/addons/corvex/img'

const logo = readFileSync(new URL('../src/static/logo.svg', import.meta.url), 'utf8')

const photos: Record<Photo, string> = {
  '/common/img_default3x.png': blank,
  '/common/logo.png': logo,
  '/common/mask.png': wash,
  '/qrcode/logo.png': logo,
  '/share/budget_takeout.png': picture('/goods/takeout-box/0'),
  '/share/dividend.png': picture('/goods/money-with-wings/0'),
  '/share/dy.png': picture('/goods/red-heart/0'),
  '/share/gift-card.png': picture('/goods/gift-card/0'),
  '/share/jd.png': picture('/goods/package/0'),
  '/share/newlink_banner.png': picture('/goods/fuel-pump/0'),
  '/share/partner.png': picture('/goods/red-envelope/1'),
  '/share/pdd.png': picture('/goods/wrapped-gift/0'),
  '/share/phone_bill.png': picture('/goods/mobile-phone/0'),
  '/share/power.png': picture('/goods/light-bulb/0'),
  '/share/red-packet.png': picture('/goods/red-envelope/0'),
  '/share/rent.png': picture('/goods/house-with-garden/0'),
  '/share/subsidy.png': picture('/goods/yen-banknote/0'),
  '/share/tb.png': picture('/goods/shopping-bags/0'),
  '/share/travel_discounts.png': picture('/goods/airplane/0'),
}

const emojis = Object.values(emotions).flatMap(icons =>
  Object.values(icons).map(icon => `/emoji/${icon}.svg`),
)
const others = Object.entries(drawings).flatMap(([folder, names]) =>
  names.map(name => `/${folder}/${name}.svg`),
)

/** The app's own pictures as SVG, by their paths on the storage. The build leaves them all as files for a real one. */
export const ownPictures = new Map([
  ...Object.entries(photos).map(([path, drawing]) => [folder + path, drawing] as const),
  ...[...emojis, ...others].map(path => [folder + path, picture(path)] as const),
  [schoolPicture, picture('/goods/graduation-cap/0')],
])
