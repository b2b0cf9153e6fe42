import type { UserInfo } from '@/api/user'
import type { EntryLink } from '@/ui/basic/EntryCard.vue'
import { auth, msg, onWeb, to } from '@/corvex'
import type { Link } from '@/pages'
import { settings } from '@/settings'
import { common } from '@/store/common'

// Where the user centre leads to.

export const entry = (
  name: string,
  icon: string,
  target: Link | (() => unknown),
  note?: string,
): EntryLink => ({
  name,
  icon,
  note,
  ...(typeof target === 'string' ? { page: target } : { open: target }),
})

/** One that is only there for signed-in users. */
export const ownEntry = (...about: Parameters<typeof entry>): EntryLink => ({ ...entry(...about), own: true })

export const memberEntries = [
  ownEntry('我的卡券', 'i-fluent-emoji-flat-admission-tickets', '/pages/user/redpacktransfer/couponlogs'),
  entry('我的订单', 'i-fluent-emoji-flat-package', '/pages/user/huiyuan/order'),
  entry('zodo', 'i-fluent-emoji-flat-rocket', () => onWeb(settings.businessurl, 'zodo')),
  entry('合伙人', 'i-fluent-emoji-flat-handshake', () => to('/pages/dataInfo')),
]

/** Inviters may keep to themselves who they are, and say so. */
export const openTutor = (userinfo?: UserInfo, name = '导师') =>
  Number(userinfo?.superior_id) && Number(userinfo?.superior_isShow) === 0
    ? msg(`您的${name}未开启展示信息`)
    : auth('/pages/user/newstorecenter/tutor')

export const openSite = () => onWeb(settings.officialurl, 'Dovena官网', 'gw')

export const learningEntries = (userinfo?: UserInfo) => [
  ownEntry('邀请好友', 'i-fluent-emoji-flat-incoming-envelope', '/pages/user/xuexi/invite', '消费合伙人'),
  entry('我的导师', 'i-fluent-emoji-flat-man-teacher-light', () => openTutor(userinfo), '查看导师微信号'),
  entry('Dovena官网', 'i-fluent-emoji-flat-globe-showing-asia-australia', openSite, '查看Dovena官网'),
  entry('商学院', 'i-fluent-emoji-flat-graduation-cap', '/pages/user/xuexi/School', '讲师集结'),
  entry('文案品宣', 'i-fluent-emoji-flat-artist-palette', '/pages/user/xuexi/xuanchuan', '素材中心'),
  entry('新手教程', 'i-fluent-emoji-flat-open-book', '/pages/user/xuexi/jiaocheng', '快速学习Dovena'),
]

/** Holders of the business software bring in other merchants, everybody else may become one. */
function shopEntry(userinfo?: UserInfo) {
  const is_agent = Number(userinfo?.marketing_level) ? 1 : 0
  const open = () => to('/pages/newShop/index/index', { is_agent })
  return is_agent
    ? entry('商务代办', 'i-fluent-emoji-flat-briefcase', open, '商务代入驻')
    : entry('商家入驻', 'i-fluent-emoji-flat-convenience-store', open, '商家快速入驻')
}

export const serviceEntries = (waiting: number, openService: () => unknown, userinfo?: UserInfo) => [
  ownEntry('数据中心', 'i-fluent-emoji-flat-bar-chart', '/pages/user/newstorecenter/index', '商家数据查询'),
  shopEntry(userinfo),
  ownEntry('收藏中心', 'i-fluent-emoji-flat-star', '/pages/user/fuwu/shoucang', '收藏喜欢的商品'),
  entry('用户权益', 'i-fluent-emoji-flat-gem-stone', '/pages/user/fuwu/quanyi', 'Dovena用户权益'),
  { ...entry('联系客服', 'i-fluent-emoji-flat-headphone', openService, '客服服务在线'), badge: waiting },
  entry('平台规则', 'i-fluent-emoji-flat-balance-scale', '/pages/user/fuwu/guize', '请严格遵守'),
  entry('用户建议', 'i-fluent-emoji-flat-light-bulb', '/pages/user/feedback/feedback', '意见与建议'),
  entry('常见问题', 'i-fluent-emoji-flat-red-question-mark', '/pages/user/fuwu/wenti', '有疑问点这里'),
  entry('关于Dovena', 'i-fluent-emoji-flat-information', '/pages/user/fuwu/guanyuLTb', `V${common.version}`),
]

/** The same ways as the second user centre has them: fewer words, and some more of them. */
export function plainEntries(openService: () => unknown, userinfo?: UserInfo) {
  const all = [...learningEntries(userinfo), ...serviceEntries(0, openService, userinfo)]
  const named = (...names: string[]) =>
    all.filter(({ name }) => names.includes(name)).map(known => ({ ...known, note: undefined }))
  return {
    用户服务: [
      ...named('邀请好友'),
      entry('小伙伴', 'i-fluent-emoji-flat-handshake', '/pages/dataInfo'),
      ...named('我的导师', '商家入驻', '商务代办'),
      ownEntry('收货地址', 'i-fluent-emoji-flat-house', '/pages/user/address/address'),
      ownEntry('我的收藏', 'i-fluent-emoji-flat-star', '/pages/user/fuwu/shoucang'),
      ...named('用户建议'),
      ...named('联系客服'),
    ],
    资讯中心: named('商学院', '文案品宣', '新手教程', '用户权益', '平台规则', '常见问题'),
  }
}
