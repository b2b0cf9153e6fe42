import type { Flag, Nothing } from '.'
import type { Proof } from './login'
import type { Privacy } from './user'

/** Shown by the app as they come. */
export interface About {
  name: string
  logo: string
  copyright: string
  /** The app's filing number. */
  beian: string
}

/** An account of another service: what a phone got there, or the code that a browser came back with. */
type Third = { platform: string } & (Proof | { code: string })

/** Where money is paid out to. */
export interface PayAccount {
  bankCode: string
  bankName: string
  cardCode: string
  /** The holder's verified name. */
  username: string
  mobile: string
}

/** 1 when money that had waited for the account has gone there at once. */
type Paid = { payStatus: Flag } | null

/** Why a number isn't exchanged: nobody has shown lately that the old one is theirs. */
export const proofIsDue = '请先验证原手机号'
/** For how many seconds that counts. */
export const proofHolds = 900

export interface AccountApi {
  /** `captcha` was sent to the new number. */
  'POST /corvex/user/updateMobile': { send: { mobile: string; captcha: string }; data: null }
  /** Puts another WeChat account in the place of the one that the user has. */
  'POST /corvex/user/changeThird': { send: Third; data: null }
  /** Tells of payouts, or no longer. */
  'POST /corvex/user/setPayStatus': { send: { pay_switch: Flag }; data: null }
  'GET /corvex/user/delUser': { send: Nothing; data: null }

  'POST /corvex/user/bindThird': { send: Third; data: Paid }
  'POST /corvex/pay/addPayAccount': { send: PayAccount; data: Paid }

  'GET /index/appConfig': { send: Nothing; data: { appConfig: Partial<Privacy> } }
  'GET /corvex/common/about': { send: Nothing; data: About }
}
