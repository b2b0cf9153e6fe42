import type { World } from '..'
import { regions } from '../../../src/static/regions'
import { day, nextId, now } from '../clock'
import { keepers } from '../merchants/demo/stores'
import { blank, type OwnedAddress } from './addresses'
import { serviceName } from './names'
import { hashPassword } from './passwords'
import { digest, newcomer, type Person, personById, service } from './people'
import type { Relation } from './relations'

/** The people that journeys and visitors sign in as. */
export const demo = { member: 1, newcomer: 2, merchant: 3, friend: 4 }

/** Everybody who just buys, sells or helps others to. */
export const crowd = (world: World) => world.people.filter(({ id }) => id > 10 && id < 100)

const face = (icon: string) => `/demo/face/${icon}.svg`

/** Nickname and picture of the many others: partners, buyers, reviewers. */
const others = [
  ['苏念', 'woman-light'],
  ['周子墨', 'man-light'],
  ['云朵妈妈', 'woman-curly-hair-light'],
  ['老罗爱喝茶', 'man-beard-light'],
  ['糖糖', 'girl-light'],
  ['许知夏', 'student-light'],
  ['阿杰', 'boy-light'],
  ['梅姐', 'older-person-light'],
  ['江南小厨', 'cook-light'],
  ['程予安', 'person-light'],
  ['橘猫不胖', 'cat-face'],
  ['何以晴', 'woman-office-worker-light'],
  ['赵师傅', 'mechanic-light'],
  ['沈青禾', 'artist-light'],
  ['大鹏', 'man-curly-hair-light'],
  ['月半小夜曲', 'singer-light'],
  ['唐果', 'child-light'],
  ['秦岭', 'farmer-light'],
  ['叶子', 'woman-red-hair-light'],
  ['方圆', 'scientist-light'],
  ['徐来', 'pilot-light'],
  ['一颗柠檬', 'lemon'],
  ['韩冬', 'man-light'],
  ['白露', 'woman-white-hair-light'],
] as const

/** Hashing takes its time, so the demo people share their secrets. */
let demoSecrets: Person['secrets'] | undefined

/** Theirs stay the same in every world, so that links to them can be written down. Everybody else has random ones. */
const demoCode = (what: string, id: number) => digest(`${what} ${id}`).slice(0, 16)

export function seedPeople(world: World): Person[] {
  const today = now(world)
  const person = (id: number, mobile: string, days: number, facts: Partial<Person>): Person => ({
    ...newcomer(id, mobile, today - days * day),
    linkCodes: {
      packet: demoCode('packet', id),
      records: {
        packets: demoCode('packets', id),
        subsidies: demoCode('subsidies', id),
        dividend: demoCode('dividend', id),
      },
    },
    ...facts,
  })
  const secrets = (demoSecrets ??= {
    password: hashPassword('dovena123'),
    payPassword: hashPassword('123456'),
  })
  return [
    person(demo.member, '13800000001', 420, {
      nickname: '林小满',
      avatar: face('woman-light'),
      bio: '把日子过成喜欢的样子',
      gender: 0,
      birthday: '1995-05-21',
      contribution: 2680,
      is_show_msg: 1,
      level_id: 4,
      level: 6,
      marketing_level: 1,
      thirds: { weixin: { openid: 'weixin-1', nickname: '林小满' } },
      use_account: 'wechat',
      pay_switch: 1,
      secrets,
    }),
    person(demo.newcomer, '13800000002', 0, { nickname: '小满的邻居', avatar: face('boy-light') }),
    person(demo.merchant, '13800000003', 300, {
      nickname: '顾掌柜',
      avatar: face('man-beard-light'),
      bio: '山野茶铺，开门迎客',
      gender: 1,
      birthday: '1986-11-02',
      contribution: 1320,
      is_show_msg: 1,
      level_id: 3,
      level: 5,
      marketing_level: 2,
      secrets,
    }),
    person(demo.friend, '13800000004', 200, {
      nickname: '陈大海',
      avatar: face('man-light'),
      bio: '爱跑步，爱吃面',
      gender: 1,
      birthday: '1993-08-16',
      contribution: 460,
      is_show_msg: 1,
      level_id: 2,
      level: 3,
      secrets,
    }),
    person(service, '', 900, { nickname: serviceName, avatar: face('headphone') }),
    ...others.map(([nickname, icon], index) =>
      person(11 + index, `139${String(11_000_000 + index * 731_117).slice(0, 8)}`, 15 + index * 9, {
        nickname,
        avatar: face(icon),
        gender: index % 2 ? 1 : 0,
        level_id: 1 + (index % 3),
        level: 1 + (index % 6),
        contribution: index * 35,
        is_show_msg: index % 3 ? 1 : 0,
      }),
    ),
    ...keepers.map(({ id, name, icon }) =>
      person(id, String(13_700_000_000 + id), 260, {
        nickname: `${name}店主`,
        avatar: `/demo/goods/${icon}/0.svg`,
        level_id: 4,
        is_show_msg: 1,
      }),
    ),
  ]
}

export function seedRelations(world: World): Relation[] {
  const rows = (kind: Relation['kind'], from: number, to: number[]): Relation[] =>
    to.map((other, index) => ({ kind, from, to: other, createtime: now(world) - (index + 2) * 3 * day }))
  /** Since they joined. */
  const invited = (from: number, to: number[]): Relation[] =>
    to.map((other, index) => ({
      ...{ kind: 'invited', from, to: other, createtime: personById(world, other)!.jointime },
      ...(index % 3 === 1 && { scanned: true }),
    }))
  const others = crowd(world).map(person => person.id)
  return [
    // Some of them have a store, others sell in the mall.
    ...invited(demo.merchant, [demo.member, ...keepers.slice(3, 7).map(({ id }) => id), 25, 26, 28]),
    ...invited(demo.member, [
      demo.friend,
      ...others.slice(0, 12),
      ...keepers.slice(0, 3).map(({ id }) => id),
    ]),
    ...invited(demo.friend, [23, 24, 27]),
    // They came by and scanned the code on the counter.
    ...invited(demo.merchant, others.slice(18)).map(row => ({ ...row, scanned: true as const })),
    ...rows('friend', demo.member, [demo.friend, ...others.slice(0, 4)]),
    ...rows('friend', demo.friend, [demo.member]),
  ]
}

type Line = Pick<OwnedAddress, 'user' | 'name' | 'mobile' | 'province' | 'city' | 'district' | 'address'>

const addresses: Line[] = [
  {
    user: demo.member,
    name: '林小满',
    mobile: '13800000001',
    province: '浙江省',
    city: '杭州市',
    district: '西湖区',
    address: '文三路478号华星时代广场A座1202室',
  },
  {
    user: demo.member,
    name: '林小满',
    mobile: '13800000001',
    province: '浙江省',
    city: '杭州市',
    district: '余杭区',
    address: '良渚街道春风里小区6幢2单元901室',
  },
  {
    user: demo.member,
    name: '林建国',
    mobile: '13900008866',
    province: '江苏省',
    city: '苏州市',
    district: '姑苏区',
    address: '平江路118号',
  },
  {
    user: demo.member,
    name: '古丽',
    mobile: '13900007755',
    province: '新疆维吾尔自治区',
    city: '乌鲁木齐市',
    district: '天山区',
    address: '解放南路86号',
  },
  {
    user: demo.merchant,
    name: '顾掌柜',
    mobile: '13800000003',
    province: '云南省',
    city: '普洱市',
    district: '思茅区',
    address: '茶城大道88号山野茶铺',
  },
  {
    user: demo.friend,
    name: '陈大海',
    mobile: '13800000004',
    province: '浙江省',
    city: '杭州市',
    district: '滨江区',
    address: '江南大道3688号3幢1801室',
  },
]

/** Everybody else lives in one long street. */
const addressesOfOthers = (world: World) =>
  crowd(world).map(({ id, nickname, mobile }): Line => ({
    user: id,
    name: nickname,
    mobile,
    province: '浙江省',
    city: '杭州市',
    district: '拱墅区',
    address: `湖墅南路${id}号`,
  }))

export const seedAddresses = (world: World): OwnedAddress[] =>
  [...addresses, ...addressesOfOthers(world)].map((line, index, lines) => {
    const { user, province, city, district, address } = line
    const inProvince = regions.find(region => region.name === province)!
    const inCity = inProvince.child.find(region => region.name === city)!
    return {
      ...blank,
      ...line,
      id: nextId(world),
      default: lines.findIndex(other => other.user === user) === index ? 1 : 0,
      province_id: inProvince.id,
      city_id: inCity.id,
      area_id: inCity.child.find(region => region.name === district)!.id,
      formatted_address: province + city + district,
      address_full: address,
    }
  })
