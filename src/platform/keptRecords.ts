import type { Flag } from '@/api'
import type { ChatFrame } from '@/api/chat'
import type { UpdateRecord } from '@/api/common'

// What the phone keeps in a form of its own. The rest of what is kept is as the server sent it.

/** What the app shows of whoever is signed in, and the switches of the phone. */
export interface User {
  isLogin: boolean
  token: string
  id: number
  username: string
  nickname: string
  avatar: string
  mobile: string
  money: string
  score: number
  level: number
  birthday: string
  gender: number
  /** Sound, vibration and banners belong to the phone, whoever uses it. */
  voice: boolean
  shock: boolean
  pushs: boolean
}

/** What the goods page hands over. `sku.difference` holds plain texts, one for each row to choose from. */
export interface CartGoods {
  shop_id: number
  shop_name: string
  goods_id: number
  title: string
  image: string
  number: number
  sku: { id: number; price: string; difference: string[]; stock: number }
  /** Whoever buys it has to say who they are. */
  is_verify_card?: Flag
}

export interface CartProduct extends CartGoods {
  checked: boolean
  /** What it cost when it was put aside. */
  firstPrice: string
}

/** A message as a conversation holds it. */
export interface KeptLine extends ChatFrame {
  /** Stays the same when the server's number takes the place of the page's own. */
  key: number | string
  /** Until the history has given the message its number: the newest one that it can't have. */
  since?: number
  state?: 'sending' | 'failed'
}

/** What somebody has filled in so far to sell here. Agents do so for several merchants. */
export interface RegistrationDraft {
  user: number
  byMerchant: Record<string, object>
}

/** A whole installer, as the update check hands it over. The server may name the texts around it. */
export interface PackageInfo extends UpdateRecord {
  version: number | string
  downloadurl: string
  title?: string
  subTitle?: string
  downLoadBtnText?: string
  downLoadingText?: string
}

/** Something that holds until the day is over. */
export interface Daily<T> {
  value: T
  expireTime: number
}
