import type { UserInfo } from '@/api/user'
import type { Way } from '@/components/basic/EntryCard.vue'
import { msg, onWeb, to } from '@/corvex'
import type { Link } from '@/pages'
import { settings } from '@/settings'
import { common } from '@/store/common'

// Where the user centre leads to.

const way = (name: string, icon: string, target: Link | (() => unknown), note?: string): Way => ({
  name,
  icon,
  note,
  ...(typeof target === 'string' ? { page: target } : { open: target }),
})

export const memberWays = [
  way('我的卡券', 'i-fluent-emoji-flat-admission-tickets', '/pages/user/redpacktransfer/couponlogs'),
  way('我的订单', 'i-fluent-emoji-flat-package', '/pages/user/huiyuan/order'),
  way('zodo', 'i-fluent-emoji-flat-rocket', () => onWeb(settings.businessurl, 'zodo')),
  way('合伙人', 'i-fluent-emoji-flat-handshake', () => to('/pages/dataInfo')),
]

/** Inviters may keep to themselves who they are. */
export const openTutor = (userinfo?: UserInfo) =>
  Number(userinfo?.superior_isShow) === 0
    ? msg('您的导师未开启展示信息')
    : to('/pages/user/newstorecenter/tutor')

const openSite = () => onWeb(settings.officialurl, 'Dovena官网', 'gw')

export const learningWays = (userinfo?: UserInfo) => [
  way('邀请好友', 'i-fluent-emoji-flat-incoming-envelope', '/pages/user/xuexi/invite', '消费合伙人'),
  way('我的导师', 'i-fluent-emoji-flat-man-teacher-light', () => openTutor(userinfo), '查看导师微信号'),
  way('Dovena官网', 'i-fluent-emoji-flat-globe-showing-asia-australia', openSite, '查看Dovena官网'),
  way('商学院', 'i-fluent-emoji-flat-graduation-cap', '/pages/user/xuexi/School', '讲师集结'),
  way('文案品宣', 'i-fluent-emoji-flat-artist-palette', '/pages/user/xuexi/xuanchuan', '素材中心'),
  way('新手教程', 'i-fluent-emoji-flat-open-book', '/pages/user/xuexi/jiaocheng', '快速学习Dovena'),
]

/** Holders of the business software bring in other merchants, everybody else may become one. */
export function shopWay(userinfo?: UserInfo) {
  const is_agent = userinfo?.marketing_level ? 1 : 0
  const open = () => to('/pages/newShop/index/index', { is_agent })
  return is_agent
    ? way('商务代办', 'i-fluent-emoji-flat-briefcase', open, '商务代入驻')
    : way('商家入驻', 'i-fluent-emoji-flat-convenience-store', open, '商家快速入驻')
}

export const serviceWays = (waiting: number, openService: () => unknown, userinfo?: UserInfo) => [
  way('数据中心', 'i-fluent-emoji-flat-bar-chart', '/pages/user/newstorecenter/index', '商家数据查询'),
  shopWay(userinfo),
  way('收藏中心', 'i-fluent-emoji-flat-star', '/pages/user/fuwu/shoucang', '收藏喜欢的商品'),
  way('用户权益', 'i-fluent-emoji-flat-gem-stone', '/pages/user/fuwu/quanyi', 'Dovena用户权益'),
  { ...way('联系客服', 'i-fluent-emoji-flat-headphone', openService, '客服服务在线'), badge: waiting },
  way('平台规则', 'i-fluent-emoji-flat-balance-scale', '/pages/user/fuwu/guize', '请严格遵守'),
  way('用户建议', 'i-fluent-emoji-flat-light-bulb', '/pages/user/feedback/feedback', '意见与建议'),
  way('常见问题', 'i-fluent-emoji-flat-red-question-mark', '/pages/user/fuwu/wenti', '有疑问点这里'),
  way('关于Dovena', 'i-fluent-emoji-flat-information', '/pages/user/fuwu/guanyuLTb', `V${common.version}`),
]
