import { beforeEach, expect, test, vi } from 'vitest'
import type { PageLayout } from '@/api/common'
import type { UserInfo } from '@/api/user'
import * as request from '@/platform/request'
import { storage } from '@/platform/storage'
import { common, initCommon, inRpx, setConfig } from './common'
import { setNotices, setOrders, setStatistics, statistics, zeroStatistics } from './statistics'
import { login, noteChange, refreshUser, setUserInfo, signOut, user, userinfo, type User } from './user'

const record = { id: 5, token: 'T', nickname: '小满', money: '12.50' } as UserInfo
const call = vi.spyOn(request, 'call')

beforeEach(() => {
  localStorage.clear()
  zeroStatistics()
  call.mockReset()
})

test.each([[{ userinfo: record }], [record]])('logging in writes state, mirror, record and token', reply => {
  login(reply)
  expect(user).toMatchObject({ isLogin: true, id: 5, token: 'T', nickname: '小满' })
  expect(storage.get('corvex:user')).toMatchObject({ isLogin: true, token: 'T' })
  expect(storage.get('userinfo')).toEqual(record)
  expect(storage.get('token')).toBe('T')
})

test.each([
  ['while it shows', new StorageEvent('storage', { key: 'corvex:user' })],
  ['while it sleeps', new Event('pageshow')],
])('a tab follows who uses the app in another %s', (_, event) => {
  const reload = vi.spyOn(location, 'reload').mockReset().mockReturnValue()
  const elsewhere = (change: Partial<User>) => {
    localStorage.setItem('corvex:user', JSON.stringify({ ...user, ...change }))
    dispatchEvent(event)
  }
  login(record)
  // The login was renewed there: what is written down here has to name the new one.
  elsewhere({ token: 'new' })
  setUserInfo({ money: '3.00' })
  expect(storage.get('corvex:user')).toMatchObject({ token: 'new', money: '3.00' })
  expect(reload).not.toHaveBeenCalled()
  elsewhere({ id: 6 })
  expect(reload).toHaveBeenCalledOnce()
  localStorage.clear()
  dispatchEvent(event)
  expect(reload).toHaveBeenCalledTimes(2)
})

test('a login over another one ends that at the server, once it can be reached', async () => {
  vi.useFakeTimers()
  call.mockResolvedValueOnce(reply({ code: undefined, status: 0 })).mockResolvedValue(reply({ code: 1 }))
  login(record)
  login({ ...record, nickname: '大满' })
  expect(call).not.toHaveBeenCalled()
  login({ ...record, token: 'U' })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(call.mock.calls).toEqual(
    Array(2).fill(['GET /corvex/user/logout', {}, { token: 'T', background: true }]),
  )
  vi.useRealTimers()
})

test('another user takes nothing over from the first', () => {
  login({ ...record, birthday: '2000-01-01' })
  storage.set('search:history', [{ keywords: '脱发' }])
  storage.set('crvxchat:message_3', [])
  login({ ...record, id: 6 })
  expect(user).toMatchObject({ id: 6, birthday: '' })
  expect(storage.get('search:history')).toBeUndefined()
  expect(storage.get('crvxchat:message_3')).toBeUndefined()
})

test('the friend who brought somebody along is named until the server has heard it', async () => {
  vi.useFakeTimers()
  const lost = reply({ code: undefined, status: 0 })
  call.mockResolvedValue(lost)
  const newcomer = { ...record, jointime: Date.now() / 1000 }
  storage.set('invite_code', '800004')
  login(newcomer)
  await vi.advanceTimersByTimeAsync(3000)
  expect(call.mock.calls).toEqual(
    Array(2).fill(['POST /index/checkInviteCode', { invite_code: '800004' }, { background: true }]),
  )
  login({ ...newcomer, id: 6, token: 'U' })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(call.mock.calls.filter(([endpoint]) => endpoint === 'POST /index/checkInviteCode')).toHaveLength(2)
  vi.useRealTimers()
})

test('a change keeps what it does not name', () => {
  login(record)
  setUserInfo({ money: '3.00' })
  expect(user).toMatchObject({ money: '3.00', nickname: '小满' })
})

test('counters take over only what they know, and the total follows', () => {
  setStatistics({ notice: { order: 1, notice: 4, chat: 2 }, other: {} } as never)
  setNotices({ notice: 0 })
  setOrders({ pay: 3, unknown: 1 } as never)
  expect(statistics).toMatchObject({ totalMess: 3, order: { pay: 3, whole: 0 } })
  expect(statistics).not.toHaveProperty('other')
  expect(statistics.order).not.toHaveProperty('unknown')
  expect(storage.get('corvex:statis')).toMatchObject({ totalMess: 3 })
  // A server may leave out what it has nothing for.
  setStatistics({ notice: { chat: 2 } } as never)
  expect(statistics.totalMess).toBe(2)
})

test('switches that the app does not have are ignored', () => {
  setConfig({ screenshot: true, other: true } as never)
  expect(common.config).toEqual({ screenshot: true, position: true, map: true })
})

const reply = (fields: object) => ({ status: 200, msg: '', data: null, told: false, ...fields }) as never

test.each([
  ['accepted', { code: 1, msg: 'ok' }, true],
  ['refused', { code: 0 }, false],
  ['answered with a code that nobody knows', { code: 7 }, true],
  ['broken', { status: 500 }, true],
  ['offline', { status: 0 }, true],
])('a start with a login that is %s keeps or ends it', async (_, check, stays) => {
  login(record)
  call.mockImplementation(async endpoint =>
    reply(endpoint === 'GET /corvex/token/check' ? check : { code: 0 }),
  )
  await initCommon()
  expect(user.isLogin).toBe(stays)
  expect(Boolean(storage.get('corvex:user'))).toBe(stays)
})

test.each([null, [], { userinfo: { ...record, token: '' }, statistics: {} }])(
  'nobody is signed out by a record that comes as %j',
  async data => {
    login(record)
    call.mockResolvedValue(reply({ code: 1, data }))
    await refreshUser()
    expect(storage.get('corvex:user')).toMatchObject({ id: 5, token: 'T' })
    login({ ...record, token: '' })
    expect(storage.get('corvex:user')).toMatchObject({ id: 5, token: 'T' })
  },
)

test('a record that comes late undoes nothing that was changed since', async () => {
  login(record)
  let tell: (answer: never) => void = () => {}
  call.mockReturnValueOnce(new Promise(resolve => (tell = resolve))).mockResolvedValue(reply({ code: 1 }))
  const late = refreshUser()
  await noteChange(request.call('POST /corvex/user/profile', {}), () => ({ use_account: 'alipay' }))
  tell(reply({ code: 1, data: { userinfo: { ...record, use_account: 'wechat' }, statistics: {} } }))
  expect(await late).toMatchObject({ use_account: 'alipay' })
  expect(userinfo()).toMatchObject({ use_account: 'alipay' })
})

test('a guest keeps what they searched for', async () => {
  signOut()
  storage.set('search:history', [{ keywords: '茶' }])
  call.mockResolvedValue(reply({ code: 0 }))
  await initCommon()
  expect(storage.get('search:history')).toHaveLength(1)
})

test.each<[string, () => Promise<unknown>, object]>([
  ['a check of the old login', initCommon, { code: 0 }],
  ['the record', refreshUser, { code: 1, data: { userinfo: record, statistics: {} } }],
  [
    'a change',
    () => noteChange(request.call('POST /corvex/user/profile', {} as never), () => ({ nickname: '小满' })),
    { code: 1 },
  ],
])('%s that was asked for says nothing about who has come since', async (_, ask, answer) => {
  const next = { ...record, id: 6, token: 'U', nickname: '大满' }
  login(record)
  call.mockImplementation(async () => {
    await Promise.resolve()
    login(next)
    return reply(answer)
  })
  await ask()
  expect(user).toMatchObject({ isLogin: true, id: 6, token: 'U', nickname: '大满' })
  expect(userinfo()).toEqual(next)
})

test('the first length of each value becomes rpx', () => {
  const style = { top: '15px', margin: '10px 20px', line: '0.5px', radius: 0, rows: 5 }
  const layout = { item: [{ type: 'goods', params: {}, style, data: null }] } as unknown as PageLayout
  expect(inRpx(layout).item[0]!.style).toEqual({
    top: '30rpx',
    margin: '20rpx 20px',
    line: '1rpx',
    radius: 0,
    rows: '5',
  })
})
