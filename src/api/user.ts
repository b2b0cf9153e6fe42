import type { Flag, Nothing } from '.'
import type { SharedRecords } from './share'

/** The signed-in user, as every login and every refresh returns it. Amounts are decimal texts. */
export interface UserInfo {
  id: number
  /** The same, as messages name the user. */
  user_id: number
  token: string
  username: string
  nickname: string
  avatar: string
  /** Empty until one is bound. */
  mobile: string
  /** The ID that others see, and that links carry. */
  invite_code: string
  /** What a link to the user's own records carries beside it, by their kind: see `Shared`. */
  view_codes: Record<SharedRecords, string>
  bio: string
  /** 1 for men. */
  gender: Flag
  birthday: string
  jointime: number
  contribution: number
  /** Others may see the user's number. */
  is_show_msg: Flag
  /** The membership, by the number of its `Level`. */
  level_id: number
  level: number
  score: number
  /** The software for merchants that they have: 0 none, 1 to 3 A to C. */
  marketing_level: number
  /** How many sets of it. */
  business_num: number
  barcode_image: string
  /** Who has invited them; 0 when nobody has. */
  superior_id: number
  /** They show how they can be reached. Only a 0 says that they don't. */
  superior_isShow?: Flag
  superior_name: string
  superior_avatar: string
  superior_mobile: string
  superior_wx_code: string
  /** The balance. What the next five are stands under "Words" in `docs/architecture.md`. */
  money: string
  dz_redpacket: string
  green_point: string
  free_coupon: string
  common_coupon: string
  subsidy_score_money: string
  dataScore: string
  /** What is left on the gift cards for fuel, phone bills and electricity. */
  czb_price: string
  mobile_recharge_price: string
  power_price: string
  /** Any text once the user has a pay password, but never that. */
  pay_pwd: string
  pay_switch: Flag
  use_account: 'alipay' | 'wechat' | ''
  is_use_alipay: Flag
  is_use_wechat: Flag
  wx_code: string
  third_list: {
    bind_weixin_app?: { openid: string; nickname: string }
    bind_alipay_app?: { openid: string; nickname: string }
    /** WeChat has to be bound before money can go there. */
    isPayment: Flag
  }
}

/** What people let the app do with what it knows of them. */
export interface Privacy {
  turn_on_recommend: 'Y' | 'N'
  ad_impressions: 'Y' | 'N'
}

/** What people say about themselves, and choose. */
export type Profile = Pick<
  UserInfo,
  'avatar' | 'nickname' | 'bio' | 'gender' | 'birthday' | 'is_show_msg' | 'use_account' | 'wx_code'
> &
  Privacy

/** Changes what is sent and leaves the rest. */
interface EditProfile {
  send: Partial<Profile>
  data: UserInfo
}

/** The badge counters. */
export interface Statistics {
  /** To be paid, to be sent, on their way, to be commented on, with a case, all of them; and group buys. */
  order: {
    pay: number
    delive: number
    receiving: number
    evaluate: number
    customer: number
    whole: number
    groups: number
  }
  dynamic: { collection: number; concern: number; footprint: number; coupon: number; accountbank: number }
  notice: { order: number; notice: number; chat: number }
}

/** What every way of logging in answers with. */
export interface Login {
  userinfo: UserInfo
}

export interface UserApi {
  /** Does the login still hold? Refused, it ends. Guests ask as well, and are always refused. */
  'GET /corvex/token/check': { send: Nothing; data: null }
  'POST /corvex/user/refresh': { send: Nothing; data: { userinfo: UserInfo; statistics: Statistics } }
  'POST /corvex/user/profile': EditProfile
  'POST /corvex.user/profile': EditProfile
  /** Six digits, confirmed by the code of a text message. */
  'POST /corvex/user/setPayPwd': { send: { captcha: string; pwd: string }; data: null }
  'GET /corvex/user/logout': { send: Nothing; data: null }
  /** Makes the friend with this ID the inviter of a user who has none. Refused when there is no such friend. */
  'POST /index/checkInviteCode': { send: { invite_code: string }; data: null }
  /** Counts the start as an active use. */
  'GET /index/openAppUpdate': { send: Nothing; data: null }
}
