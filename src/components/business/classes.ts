import { appstc } from '@/corvex'
import type { Cover } from '@/static/pictures'

/** Software for merchants comes in three classes. */
export interface SoftwareClass {
  name: string
  price: string
  /** What it brings, each behind its kind. */
  points: [kind: string, text: string][]
  /** Of the agreement to be ticked. */
  agreement?: number
  /** What its pictures are of. */
  slides: Cover[]
}

const common: Cover[] = ['business', 'shelf', 'figures']
const paid: Cover[] = [...common, 'coaching', 'visiting', 'packets']

/** By the number that the user's record names, too. */
export const classes: Record<string, SoftwareClass> = {
  1: {
    name: 'A类',
    price: '免费使用',
    points: [
      ['功能', '上传1款商品'],
      ['权益', '联盟商打折流水5%'],
    ],
    slides: ['class-a', ...common],
  },
  2: {
    name: 'B类',
    price: '￥800元/套',
    points: [
      ['功能', '上传3款商品'],
      ['权益', '联盟商打折流水8%'],
      ['提成', '辅导奖励1%'],
      ['红包', 'Dovena红包 160'],
      ['地推', '商家入驻奖励 100元/户'],
    ],
    agreement: 113,
    slides: ['class-b', ...paid],
  },
  3: {
    name: 'C类',
    price: '￥10000元/套',
    points: [
      ['功能', '上传10款商品'],
      ['权益', '联盟商打折流水10%'],
      ['提成', '辅导奖励8%'],
      ['福利', '赠送B类软件25套'],
      ['红包', 'Dovena红包 2000'],
      ['地推', '商家入驻奖励 200元/户'],
      ['直播', '开通直播带货小Dov车'],
    ],
    agreement: 114,
    slides: ['class-c', ...paid, 'on-air', 'sets', 'region', 'adviser', 'street', 'alliance'],
  },
}

/** What somebody has, by the number in their record. */
export const softwareOf = (marketing_level: number) =>
  marketing_level < 1 ? '普通用户' : `Dovena${classes[Math.min(3, marketing_level)]!.name}软件`

export const slide = (name: Cover) => appstc(`/cover/${name}.svg`)
