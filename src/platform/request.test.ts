import { beforeEach, expect, test, vi } from 'vitest'
import { ask as question, feedback } from './feedback'
import * as pages from './pages'
import type { User } from './keptRecords'
import { answers, call, callUrl, codeOf, ok } from './request'
import { appKey, sign } from './signature'
import { storage } from './storage'

const fetched = vi.fn<(url: URL, init: RequestInit) => Promise<unknown>>()
vi.stubGlobal('fetch', fetched)
const open = vi.spyOn(pages, 'openPage').mockResolvedValue(undefined)

const answer = (status: number, body: unknown) =>
  fetched.mockResolvedValue({ status, json: async () => body })
const ask = () => call('POST /corvex/user/refresh', {})

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  open.mockClear()
  Object.assign(feedback, { toast: undefined, mask: undefined })
})

test.each([
  ['granted', 200, { code: 1, msg: 'ok', data: 7 }, { code: 1, data: 7 }, undefined],
  ['a code as text', 200, { code: '1', msg: '', data: 7 }, { code: 1 }, undefined],
  ['refused', 200, { code: 0, msg: '库存不足' }, { code: 0 }, undefined],
  ['a human check', 200, { code: 4, msg: '验证' }, { code: 4, told: true }, undefined],
  ['an unknown code', 200, { code: 5, msg: '稍后再试' }, { code: 5 }, '稍后再试'],
  ['an unknown code with a passing status', 200, { code: 5, status: 1, msg: '?' }, { code: 5 }, undefined],
  ['null is no code', 200, { code: null, msg: '坏了' }, { code: undefined }, '坏了'],
  ['no envelope', 200, undefined, { code: undefined }, '服务器开小差了，请稍后再试'],
  ['no such endpoint', 404, {}, { code: undefined }, 'API 接口不存在'],
  ['a status that only the server knows', 4032, {}, { code: undefined }, 'API 接口不存在'],
  ['a broken server', 500, { code: 1, msg: 'x' }, { code: undefined, told: false }, undefined],
])('%s', async (_, status, body, reply, told) => {
  answer(status, body)
  expect(await ask()).toMatchObject(reply)
  expect(feedback.toast?.text).toBe(told)
})

test('a refusal is told to who waits for the answer, and so are a broken server and a lost connection', async () => {
  answer(200, { code: 0, msg: '库存不足' })
  expect(ok(await ask())).toBe(false)
  expect(feedback.toast?.text).toBe('库存不足')
  answer(500, { msg: 'SQLSTATE[42S02]' })
  expect(ok(await ask())).toBe(false)
  expect(feedback.toast?.text).toBe('服务器开小差了，请稍后再试')
  fetched.mockRejectedValue(new TypeError('offline'))
  expect(ok(await ask())).toBe(false)
  expect(feedback.toast?.text).toBe('网络不给力，请稍后再试')
})

test('what was granted comes as it is when nothing makes it whole, and only the first answer waits for that', async () => {
  answer(200, { code: 1, data: null })
  const waited = vi.fn()
  answers.mend = () => new Promise(() => {})
  void ask().then(waited)
  await vi.advanceTimersByTimeAsync(2000)
  expect(waited).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(2000)
  expect(waited).toHaveBeenCalledWith(expect.objectContaining({ code: 1, data: null }))
  void ask().then(waited)
  await vi.advanceTimersByTimeAsync(1)
  expect(waited).toHaveBeenCalledTimes(2)

  answers.mend = async () => () => ({ id: 7 })
  expect(await ask()).toMatchObject({ data: { id: 7 } })
  answers.mend = undefined
})

test('what was asked for and isn’t there is refused', async () => {
  answer(200, { code: 1, data: null })
  answers.mend = async () => () => undefined
  expect(await ask()).toMatchObject({ code: 0, msg: '暂无内容' })
  answers.mend = undefined
})

test('a lost login leads back to the login page once, and keeps what belongs to the phone', async () => {
  storage.set('corvex:cart', [])
  storage.set('search:history', [{ keywords: '茶' }])
  answer(401, { msg: '请先登录' })
  const asked = question('确定要解绑吗?')
  await Promise.all([ask(), ask(), ask()])
  vi.advanceTimersByTime(1000)
  expect(open).toHaveBeenCalledOnce()
  expect(await asked).toBe(false)
  expect(Object.keys(localStorage).sort()).toEqual(['corvex:cart', 'corvex:uuid'])
})

test('where the login has ended in another tab, the page still tells whose it was', async () => {
  const route = 'pages/user/order/order'
  const top = vi.spyOn(pages, 'topPage').mockReturnValue({ route, url: `/${route}` } as pages.Page)
  history.replaceState({ at: 0, urls: [], owners: [7] }, '')
  answer(401, { msg: '请先登录' })
  await ask()
  vi.advanceTimersByTime(1000)
  expect(storage.get('corvex:lost')).toEqual({ url: `/${route}`, id: 7 })
  top.mockRestore()
})

test('an answer to the login before ends nothing for who is here now', async () => {
  storage.set('corvex:user', { token: 'old' } as User)
  answer(401, { msg: '请先登录' })
  const asking = ask()
  storage.set('corvex:user', { token: 'new' } as User)
  await asking
  vi.advanceTimersByTime(5000)
  expect(open).not.toHaveBeenCalled()
  expect(storage.get('corvex:user')).toEqual({ token: 'new' })
  expect(feedback.toast).toBeUndefined()
})

test('a guest who has left the page that asked is not led to the login', async () => {
  const top = vi
    .spyOn(pages, 'topPage')
    .mockReturnValueOnce({ route: 'pages/user/order/order' } as pages.Page)
  answer(401, { msg: '请先登录' })
  await ask()
  vi.advanceTimersByTime(5000)
  expect(open).not.toHaveBeenCalled()
  expect(feedback.toast).toBeUndefined()
  top.mockRestore()
})

test('a guest stays where they are when what no page has asked for is refused, and a member’s login has ended', async () => {
  const check = () => call('GET /corvex/token/check', {}, { background: true })
  answer(401, { msg: '请先登录' })
  await check()
  vi.advanceTimersByTime(5000)
  expect(open).not.toHaveBeenCalled()
  expect(feedback.toast).toBeUndefined()
  storage.set('corvex:user', { token: 'T' } as User)
  await check()
  vi.advanceTimersByTime(5000)
  expect(open).toHaveBeenCalledOnce()
})

test('another service neither learns the login nor ends it', async () => {
  storage.set('corvex:user', { token: 'T' } as User)
  answer(401, { message: 'bad key' })
  await callUrl('https://map.cn/tips')
  vi.advanceTimersByTime(5000)
  expect(open).not.toHaveBeenCalled()
  expect(fetched.mock.lastCall![1].headers).not.toHaveProperty('token')
})

test('a request is signed over what is sent', async () => {
  storage.set('corvex:user', { token: 'T' } as User)
  answer(200, { code: 1 })
  await call('GET /corvex/common/init', { version: '2.3.3' })
  const [url, { headers }] = fetched.mock.lastCall!
  expect(url.search).toBe('?version=2.3.3')
  expect(headers).toMatchObject({
    token: 'T',
    Sign: sign(
      '/corvex/common/init',
      Object.fromEntries(url.searchParams),
      appKey(`${location.origin.replace('http', 'ws')}/gateway`, 'sandbox'),
    ),
  })
})

test.each([
  [1, 1],
  ['1', 1],
  [null, undefined],
  ['', undefined],
  [true, undefined],
])('the code of %j is %s', (value, code) => expect(codeOf(value)).toBe(code))
