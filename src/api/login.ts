import type { Flag } from '.'
import type { Login } from './user'

/** What a login service gives the phone, so that the server can ask it who that is. */
export interface Proof {
  access_token: string
  openid: string
  expires_in: number
  refresh_token: string
}

/** What a login service tells about a person. */
export interface Profile {
  nickName: string
  avatarUrl: string
  gender: number
}

/** Names the gateway connection, null without one. */
interface Client {
  client_id: string | null
}

/** What the login page refuses WeChat's users with until they follow the maker's account there: the app leads them to it. */
export const followFirst = '请先在微信公众号授权后再来登录'

export interface LoginApi {
  'POST /corvex/user/mobilelogin': { send: { mobile: string; captcha: string } & Client; data: Login }
  /** Whoever comes with an invitation is the partner of its sender. */
  'POST /corvex/user/register': {
    send: { mobile: string; captcha: string } & (Client | { invite_code: string; invite_type: string })
    data: Login
  }
  'POST /corvex/user/login': { send: { account: string; password: string } & Client; data: Login }
  'POST /corvex/user/resetpwd': {
    send: { mobile: string; captcha: string; newpassword: string }
    data: null
  }
  /** Granted while a number is free, refused once it is taken. */
  'GET /corvex/validate/check_mobile_available': { send: { mobile: string }; data: null }
  'GET /corvex/validate/check_mobile_exist': { send: { mobile: string }; data: null }

  /**
   * With an account of another service. Who comes with `loginData` and isn't known yet (`binding` 0) is asked for a
   * profile first; `token` goes with that. The others get an account at once. Those who come with the `code` of their
   * browser (`platform` "h5_weixin" or "h5_alipay") also name who has sent them the link. `type` 1 is for who pays or
   * collects in WeChat's browser: nobody has to follow the maker's account for that.
   */
  'POST /corvex/user/third': {
    send: { platform: string; type?: 1 } & (
      Proof | { code: string; invite_code: string } | ({ loginData: Proof } & Client)
    )
    data: { binding: 0; token: string; userinfo?: undefined } | ({ binding?: 1 } & Login)
  }
  'POST /corvex/user/perfect': {
    send: { token: string; avatarUrl: string; nickName: string; gender: number }
    data: Login
  }
  /** Ties a number to the user who is signed in. */
  'POST /corvex/user/thirdBindMobile': {
    /** `from` is 1 within WeChat's own browser. */
    send: { mobile: string; captcha: string; from?: 1 | '' }
    data: Login
  }

  /**
   * Registers somebody who gets a membership as a gift: the next order for it needs no money. `bind_cashier` is the ID of
   * who has brought them along.
   */
  'POST /corvex/user/updateUserMobile': {
    send: { mobile: string; captcha: string; gender: Flag; birthday: string; bind_cashier: string }
    data: Partial<Login>
  }

  /** A server for trying things out has accounts of other services to choose from. */
  'GET /standIn/accounts': { send: { service: string }; data: (Proof & Profile)[] }
}
