import type { AdData, CityRow } from '@/api/common'
import type { OrderType } from '@/api/pay'
import type { StoreCity, StoreDetail } from '@/api/stores'
import type { Statistics, UserInfo } from '@/api/user'
import './memory'
import type { CartProduct, Daily, KeptLine, PackageInfo, RegistrationDraft, User } from './keptRecords'
import type { Asked } from './oauth'
import { parseJson } from './url'

interface Entry<T> {
  owner: 'phone' | 'user' | 'tab' | 'visit'
  holds?: T
}
const phone = <T>(): Entry<T> => ({ owner: 'phone' })
const user = <T>(): Entry<T> => ({ owner: 'user' })
const tab = <T>(): Entry<T> => ({ owner: 'tab' })
const visit = <T>(): Entry<T> => ({ owner: 'visit' })

/**
 * Everything that survives restarts, and whose it is: what belongs to the user goes when the login ends, and what
 * belongs to a tab when that is closed. What is of a visit goes with either. A `*` stands for any ending.
 */
const table = {
  /** The device identifier. */
  'corvex:uuid': phone<string>(),
  /** Ms by which the server's clock is ahead of the phone's. */
  'corvex:ahead': phone<number>(),
  /** The build that was installed last. */
  'corvex:build': phone<number>(),
  /** The file with Vue that has been fetched for later starts. */
  'corvex:vue': phone<string>(),
  /** What came of earlier offers: a package that waits to be installed, or the wish not to be asked. */
  'corvex:update': phone<{ path: string | null; ignore: boolean }>(),
  __package_info__: phone<PackageInfo>(),
  /** A package file from an earlier time. */
  __localFilePath__: phone<{ version?: number | string; savedFilePath?: string; installed?: boolean }>(),
  'corvex:adverts': phone<AdData>(),
  /** What is being paid or ordered and has no clear answer yet. It outlives the login, which may end meanwhile. */
  'corvex:attempts': phone<Record<string, { id: string; end: number }>>(),
  /** The page on which a login was lost, and whose it was, until somebody logs in or goes on as a guest. */
  'corvex:lost': tab<{ url: string; id?: number }>(),
  /** What the browser was asked for on a page of its own, and where: see `platform/oauth`. */
  'corvex:asked': tab<Asked>(),
  /** When each number got its last code by text message. */
  'corvex:codes': visit<Record<string, number>>(),
  /** When the user has last shown that their number is theirs. */
  'corvex:proven': visit<number>(),
  /** Who was here last, until they sign out: where their login has ended by itself, they may come back to what they left. */
  'corvex:last': phone<number>(),
  'corvex:cart': phone<CartProduct[]>(),
  /** Who sent the link that a visitor has followed. */
  invite_code: phone<string>(),
  /** Where the phone was last. */
  address: phone<{ province: string; city: string }>(),
  /** The number by which the server knows a phone that may be located. */
  combinedNumber: phone<string>(),
  /** The city whose stores were looked at last. */
  addressTuanDian: phone<CityRow & Partial<StoreCity>>(),
  /**
   * What a merchant has filled in, with a licence and without one. It waits for them when their login ends by itself;
   * see `dropDrafts`.
   */
  ruzhu_data: phone<RegistrationDraft>(),
  ruzhu_personal_data: phone<RegistrationDraft>(),
  isNowLivePop: phone<Daily<boolean>>(),
  isUnLivePop: phone<Daily<boolean>>(),
  /** Who counts goods is signed in at the tills, whoever uses the app. */
  scanToken: phone<string>(),
  BindpayType: phone<boolean>(),

  /** What the app shows of the user, `userinfo` the whole record. */
  'corvex:user': user<User>(),
  userinfo: user<UserInfo>(),
  token: user<string>(),
  /** A top-up that the server may not have heard of: the balance before it, and with it. */
  'corvex:topup': user<{ before: string; money: string; until: number }>(),
  'corvex:statis': user<Statistics & { totalMess: number; isCounted?: boolean }>(),
  /** The name of the gateway connection. */
  'corvex:chat_client_id': user<string>(),
  /** What was said last to each person, by their user ids. */
  'crvxchat:message_*': user<KeptLine[]>(),
  /** What pages begin with: the answers of the last visit. */
  'corvex:answer *': user<unknown>(),
  'search:history': user<{ keywords: string }[]>(),
  /** The user knows that gifts in live rooms don't come back. */
  sure_send: user<boolean>(),
  /** The store that the user owns. */
  UserShopInfo: user<StoreDetail>(),
  UserShopInfotype: user<boolean>(),
  /** An order has just been commented on. */
  orderStatus: user<unknown>(),
  /** What the links of a partner carry. */
  share_code: user<string>(),
  /** When which goods were ordered last. */
  'corvex:ordered': user<Record<string, number>>(),
  /** What is being paid for. */
  order_sn: user<string>(),
  order_type: user<OrderType | 'order'>(),
}

type Table = typeof table
type Named<Name> = Name extends `${infer Start}*` ? `${Start}${string}` : Name
export type Key = Named<keyof Table>
export type Value<K extends Key> = {
  [Name in keyof Table]: K extends Named<Name> ? (Table[Name] extends Entry<infer T> ? T : never) : never
}[keyof Table]

/** What a phone without room left couldn't take. It counts until the app closes. */
const unkept = new Map<string, string>()

const ownerOf = (key: string) => (table as Record<string, Entry<unknown>>)[key]?.owner
const placeOf = (key: string) => (/tab|visit/.test(ownerOf(key) ?? '') ? sessionStorage : localStorage)
const isOfOthers = (key: string) => /phone|tab/.test(ownerOf(key) ?? '')

function remove(key: string) {
  unkept.delete(key)
  placeOf(key).removeItem(key)
}

/** JSON values by key. */
export const storage = {
  get: <K extends Key>(key: K) =>
    parseJson<Value<K>>(unkept.get(key) ?? placeOf(key).getItem(key) ?? '') ?? undefined,
  set<K extends Key>(key: K, value: Value<K>) {
    const json = JSON.stringify(value)
    unkept.delete(key)
    try {
      placeOf(key).setItem(key, json)
    } catch (error) {
      unkept.set(key, json)
      console.warn('storage', key, error)
    }
  },
  remove: (...keys: Key[]) => keys.forEach(remove),
  /** Forgets the user. */
  clear(stays = isOfOthers) {
    for (const key of [...unkept.keys(), ...Object.keys(localStorage)]) if (!stays(key)) remove(key)
    for (const key of Object.keys(sessionStorage)) if (ownerOf(key) === 'visit') remove(key)
  },
}

type DailyKey = { [K in Key]: Value<K> extends Daily<unknown> ? K : never }[Key]

/** Keeps something until the day is over. */
export const setCache = (key: DailyKey, value: Value<DailyKey>['value']) =>
  storage.set(key, { value, expireTime: new Date().setHours(23, 59, 59, 999) })

export function getCache(key: DailyKey) {
  const entry = storage.get(key)
  if (entry && Date.now() < entry.expireTime) return entry.value
  storage.remove(key)
}

/** 32 hexadecimal digits that nobody can guess. */
export const randomId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')

/** The device identifier. */
export const uuid = () => {
  const known = storage.get('corvex:uuid')
  if (known) return known
  const fresh = randomId()
  storage.set('corvex:uuid', fresh)
  return fresh
}
