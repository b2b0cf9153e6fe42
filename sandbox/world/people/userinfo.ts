/*
 * Builds the flat record that the app holds about a signed-in person, from the stored person, the
 * ledger and the inviter's row. Nothing is written to the world, so the balances are those of the
 * moment of the call.
 */
import type { World } from '..'
import type { UserInfo } from '../../../src/api/user'
import { type Account, balance } from '../money/ledger'
import { inviteCode, type Person } from './people'
import { inviterOf } from './relations'

/** The person's record as the app keeps it. */
export function userinfo(world: World, person: Person, token: string): UserInfo {
  // Whatever stays in `shown` goes out as it is, so a private field added to Person must be named
  // here too.
  const { secrets, thirds, linkCodes, ...shown } = person
  const inviter = inviterOf(world, person.id)
  // Balances come as decimal text such as "0.00"; only `score` and `business_num` are turned into
  // numbers below. Without an inviter, the superior fields fall back to 0 or empty text.
  const have = (account: Account) => balance(world, person.id, account)
  return {
    ...shown,
    user_id: person.id,
    token,
    invite_code: inviteCode(person.id),
    view_codes: linkCodes.records,
    barcode_image: person.level_id > 2 ? '/demo/banner/member.svg' : '',
    superior_id: inviter?.id ?? 0,
    superior_isShow: inviter?.is_show_msg ?? 0,
    superior_name: inviter?.nickname ?? '',
    superior_avatar: inviter?.avatar ?? '',
    superior_mobile: inviter?.is_show_msg ? inviter.mobile : '',
    superior_wx_code: inviter?.is_show_msg ? inviter.wx_code : '',
    money: have('money'),
    dz_redpacket: have('dz_redpacket'),
    green_point: have('green_point'),
    free_coupon: have('free_coupon'),
    common_coupon: have('common_coupon'),
    subsidy_score_money: have('subsidy_score_money'),
    dataScore: have('dataScore'),
    czb_price: have('czb_price'),
    mobile_recharge_price: have('mobile_recharge_price'),
    power_price: have('power_price'),
    score: Number(have('score')),
    business_num: Number(have('business_num')),
    pay_pwd: secrets.payPassword && '******',
    is_use_alipay: thirds.alipay ? 1 : 0,
    is_use_wechat: thirds.weixin ? 1 : 0,
    third_list: {
      bind_weixin_app: thirds.weixin,
      bind_alipay_app: thirds.alipay,
      isPayment: thirds.weixin ? 0 : 1,
    },
  }
}
