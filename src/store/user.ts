import { reactive, watch } from 'vue'
import type { Endpoint, Send } from '@/api'
import type { Login, UserInfo } from '@/api/user'
import { toCents } from '@/corvex/money'
import { listen } from '@/platform/events'
import type { User } from '@/platform/keptRecords'
import { insist } from '@/platform/insist'
import { call, isLost, type Reply } from '@/platform/request'
import { storage } from '@/platform/storage'
import { acceptInviter } from './inviter'
import { balanceFrom } from './topup'
import { setOrders, setStatistics, statistics, zeroStatistics } from './statistics'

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

const switches = { voice: true, shock: true, pushs: true }

export type { User }

const key = 'corvex:user'

export const user: User = reactive({ ...blank, ...switches, ...storage.get(key) })

watch(
  () => user.id,
  id => id && storage.set('corvex:last', id),
  { immediate: true },
)

const copyKnown = (from: object) => {
  for (const [name, value] of Object.entries(from))
    if (name in user && name !== 'isLogin') Object.assign(user, { [name]: value ?? '' })
}

/**
 * Answers may come when somebody else uses the app. `const isSame = sameUser()` before asking, and `isSame()` afterwards
 * tells whether the answer still counts.
 */
export function sameUser() {
  const { token } = user
  return () => user.token === token
}

/** Papers of merchants stay on the phone for the person who has filled them in, and for nobody else. */
export function dropDrafts(owner?: number) {
  for (const key of ['ruzhu_data', 'ruzhu_personal_data'] as const)
    if (storage.get(key)?.user !== owner) storage.remove(key)
}

/** The server keeps a login until it hears that nobody needs it any more: as soon as it can be reached. */
export function endLogin(token: string) {
  const telling = insist(tell)
  async function tell() {
    telling.note(!isLost(await call('GET /corvex/user/logout', {}, { token, background: true })))
  }
  void tell()
}

/** The one way in, whichever way the user took: state, mirror, record and token change together. */
export function login(reply: Login | UserInfo) {
  const news = 'userinfo' in reply ? reply.userinfo : reply
  // Who is in already may not be told their login again.
  const record = { ...news, token: news.token || (news.id === user.id ? user.token : '') }
  const before = storage.get(key)?.token
  // A guest goes on with what they have looked for.
  if (user.id && user.id !== record.id) signOut()
  dropDrafts(record.id)
  Object.assign(user, blank)
  copyKnown(record)
  user.isLogin = true
  storage.set(key, user)
  storage.set('userinfo', record)
  storage.set('token', record.token)
  if (before && record.token && before !== record.token) endLogin(before)
  acceptInviter(record, () => void refreshUser())
}

export function setUserInfo(fields: Partial<UserInfo> | Partial<User>) {
  copyKnown(fields)
  if (user.isLogin) storage.set(key, user)
}

/** Answers may overtake each other. What was asked for before the latest news is older than what is known. */
let questions = 0
let latest = 0

/**
 * Waits for the server to grant a change of the user's record, and notes only that: the rest may be newer than what a
 * page has seen. Nothing comes of it once somebody else uses the app.
 */
export async function noteChange<T>(asked: Promise<Reply<T>>, changed: (data: T) => Partial<UserInfo>) {
  const isSame = sameUser()
  const reply = await asked
  const record = userinfo()
  if (reply.code === 1 && record && isSame()) {
    latest = ++questions
    const fields = changed(reply.data)
    setUserInfo(fields)
    storage.set('userinfo', { ...record, ...fields })
  }
  return reply
}

/** What the server says of the user. Nothing comes of it once somebody else uses the app. */
async function ask<K extends Endpoint>(endpoint: K) {
  const isSame = sameUser()
  const { code, data } = await call(endpoint, {} as Send<K>)
  return code === 1 && isSame() ? data : undefined
}

/** Brings the record and the badges up to date with the server. */
export async function refreshUser() {
  const mine = ++questions
  const before = JSON.stringify(statistics.notice)
  const data = await ask('POST /corvex/user/refresh')
  if (!data?.userinfo?.id) return
  if (mine < latest) return userinfo()
  latest = mine
  const { green_point, money, token } = data.userinfo
  const record = {
    ...data.userinfo,
    // Some servers tell it only with the login.
    token: token || user.token,
    green_point: toCents(green_point || 0),
    money: balanceFrom(money),
  }
  const { notice } = statistics
  // What has come or was read meanwhile is counted here.
  const isKnown = JSON.stringify(notice) !== before
  setStatistics({ ...data.statistics, ...(isKnown && { notice }), isCounted: true })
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

/** Ends the login on this phone, with everything that belongs to it. */
export function signOut() {
  Object.assign(user, blank, switches)
  zeroStatistics()
  storage.clear()
}
listen('loginLost', signOut)

/** Another tab may let somebody else in, or out, also while this one sleeps: nothing of the last one stays here either. */
function follow() {
  const kept = storage.get(key)
  if (Number(kept?.id ?? 0) !== Number(user.id)) location.reload()
  else if (kept) copyKnown(kept)
}
addEventListener('storage', event => [key, 'userinfo'].includes(event.key!) && follow())
addEventListener('pageshow', follow)
document.addEventListener('visibilitychange', () => document.hidden || follow())

/** The whole record, as the server last sent it; missing when nobody is signed in. */
export const userinfo = () => storage.get('userinfo')
