import { reactive } from 'vue'
import type { Endpoint, Send } from '@/api'
import type { Login, UserInfo } from '@/api/user'
import { multiplyAndTrimDecimals } from '@/corvex/money'
import { listen } from '@/platform/events'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'
import { setActivity, setOrders, setStatistics, zeroStatistics } from './statistics'

/** What the app shows of the signed-in user. The whole record lies in storage under `userinfo`. */
const blank = {
  isLogin: false,
  token: '',
  id: 0,
  username: '',
  nickname: '',
  avatar: '',
  mobile: '',
  money: '',
  score: 0,
  level: 0,
  birthday: '',
  gender: 0,
}

/** Sound, vibration and banners belong to the phone, whoever uses it. */
const switches = { voice: true, shock: true, pushs: true }

export type User = typeof blank & typeof switches

const key = 'corvex:user'

export const user: User = reactive({ ...blank, ...switches, ...storage.get<User>(key) })

const copyKnown = (from: object) => {
  for (const [name, value] of Object.entries(from))
    if (name in user && name !== 'isLogin') Object.assign(user, { [name]: value ?? '' })
}

/** The one way in, whichever way the user took: state, mirror, record and token change together. */
export function login(reply: Login | UserInfo) {
  const record = 'userinfo' in reply ? reply.userinfo : reply
  signOut()
  copyKnown(record)
  user.isLogin = true
  storage.set(key, user)
  storage.set('userinfo', record)
  storage.set('token', record.token)
}

export function setUserInfo(fields: Partial<UserInfo> | Partial<User>) {
  copyKnown(fields)
  if (user.isLogin) storage.set(key, user)
}

/** What the server says of the user. Nothing comes of it once somebody else uses the app. */
async function ask<K extends Endpoint>(endpoint: K) {
  const { token } = user
  const { code, data } = await call(endpoint, {} as Send<K>)
  return code === 1 && user.token === token ? data : undefined
}

/** Brings the record and the badges up to date with the server. */
export async function refreshUser() {
  const data = await ask('POST /corvex/user/refresh')
  if (!data) return
  const record = { ...data.userinfo, green_point: multiplyAndTrimDecimals(data.userinfo.green_point || 0, 1) }
  setStatistics(data.statistics)
  setUserInfo(record)
  storage.set('userinfo', record)
  return record
}

/** Brings the badges of the mall's orders up to date. */
export async function refreshOrders() {
  const data = await ask('GET /index/getMyorderNum')
  if (!data) return
  const { pendingPaymentNum, waitingForShipmentNum, waitingForReceivedNum, afterSalesNum } = data
  setOrders({
    pay: pendingPaymentNum,
    delive: waitingForShipmentNum,
    receiving: waitingForReceivedNum,
    customer: afterSalesNum,
  })
}

export async function refreshActivity() {
  const data = await ask('POST /user/activeData')
  if (data) setActivity(data.totalActiveValue)
}

export function signOut() {
  Object.assign(user, blank)
  zeroStatistics()
  storage.remove(key, 'corvex:statis', 'userinfo', 'token', 'UserShopInfo', 'UserShopInfotype')
}
listen('loginLost', signOut)

/** The whole record, as the server last sent it; missing when nobody is signed in. */
export const userinfo = () => storage.get<UserInfo>('userinfo')
