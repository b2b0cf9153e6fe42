import type { AccountApi } from './account'
import type { ActivityApi } from './activity'
import type { AddressApi } from './address'
import type { AllianceApi } from './alliance'
import type { ArticleApi } from './article'
import type { BargainApi } from './bargain'
import type { BillsApi } from './bills'
import type { CentreApi } from './centre'
import type { BusinessApi } from './business'
import type { ChatApi } from './chat'
import type { CommentApi } from './comment'
import type { CommonApi } from './common'
import type { ConsoleApi } from './console'
import type { CounterApi } from './counter'
import type { CouponApi } from './coupon'
import type { DealsApi } from './deals'
import type { FindApi } from './find'
import type { GiftsApi } from './gifts'
import type { GroupsApi } from './groups'
import type { HomeApi } from './home'
import type { LevelApi } from './level'
import type { LiveApi } from './live'
import type { LoginApi } from './login'
import type { MaterialApi } from './material'
import type { MerchantApi } from './merchant'
import type { NoticeApi } from './notice'
import type { OrderApi } from './order'
import type { PacketsApi } from './packets'
import type { LayoutApi } from './layout'
import type { ParcelApi } from './parcel'
import type { PartnersApi } from './partners'
import type { PayApi } from './pay'
import type { PickupApi } from './pickup'
import type { ProductApi } from './product'
import type { ProfileApi } from './profile'
import type { RefundApi } from './refund'
import type { RegistrationApi } from './registration'
import type { SearchApi } from './search'
import type { ShopApi } from './shop'
import type { SigninApi } from './signin'
import type { SmsApi } from './sms'
import type { StoredApi } from './stored'
import type { StoresApi } from './stores'
import type { SupportApi } from './support'
import type { OffersApi } from './offers'
import type { UserApi } from './user'
import type { WalletApi } from './wallet'

/**
 * Every endpoint that the app calls, keyed by method and path as they go over the wire. The app sends through it
 * and the sandbox answers through it, so a misspelt field fails the build on either side.
 */
export interface Api
  extends
    AccountApi,
    ActivityApi,
    AddressApi,
    AllianceApi,
    ArticleApi,
    BargainApi,
    BillsApi,
    CentreApi,
    BusinessApi,
    ChatApi,
    CommentApi,
    CommonApi,
    ConsoleApi,
    CounterApi,
    CouponApi,
    DealsApi,
    FindApi,
    GiftsApi,
    GroupsApi,
    HomeApi,
    LayoutApi,
    LevelApi,
    LiveApi,
    LoginApi,
    MaterialApi,
    MerchantApi,
    NoticeApi,
    OrderApi,
    PacketsApi,
    ParcelApi,
    PartnersApi,
    PayApi,
    PickupApi,
    ProductApi,
    ProfileApi,
    RefundApi,
    RegistrationApi,
    SearchApi,
    ShopApi,
    SigninApi,
    SmsApi,
    StoredApi,
    StoresApi,
    SupportApi,
    OffersApi,
    UserApi,
    WalletApi {}

export type Endpoint = keyof Api

export type Send<K extends Endpoint> = Api[K]['send']
export type Data<K extends Endpoint> = Api[K]['data']

/** The body of every answer. */
export interface Envelope<T = unknown> {
  code: number
  msg: string
  data: T
}

/** One page of a list. */
export interface Paged<T> {
  data: T[]
  total: number
  current_page: number
  last_page: number
  per_page: number
}

/** Nothing to send. */
export type Nothing = Record<string, never>

/** Flags that go over the wire as numbers. */
export type Flag = 0 | 1
