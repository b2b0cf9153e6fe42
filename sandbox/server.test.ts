import { mkdtempSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { headers } from '../scripts/protection'
import { appKey, sign } from '../src/platform/signature'
import { openSandbox } from './server'

let folder: string
let sandbox: Awaited<ReturnType<typeof start>>
beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'sandbox-'))
  sandbox = await start()
})
afterEach(() => sandbox.stop())

async function start() {
  const httpServer = createServer()
  const middlewares = { use: (serve: RequestListener) => httpServer.on('request', serve) }
  openSandbox(
    { httpServer, middlewares, config: { env: {}, server: { headers } } } as never,
    join(folder, 'world.json'),
  )
  await new Promise<void>(resolve => httpServer.listen(0, resolve))
  const host = `localhost:${(httpServer.address() as AddressInfo).port}`

  const ask = async (path: string, init: RequestInit) => {
    const answer = await fetch(`http://${host}${path}`, init)
    return { status: answer.status, ...(await answer.json()) }
  }
  return {
    host,
    ask,
    call: (path: string, data: object, headers: Record<string, string> = {}) =>
      ask(`/api${path}`, {
        method: 'POST',
        headers: { Sign: sign(path, data, appKey(`ws://${host}/gateway`, 'sandbox')), ...headers },
        body: JSON.stringify(data),
      }),
    deed: (name: string, fields: object, headers: Record<string, string> = {}) =>
      ask(`/sandbox/${name}`, { method: 'POST', headers, body: JSON.stringify(fields) }),
    stop: () => new Promise(resolve => httpServer.close(resolve).closeAllConnections()),
  }
}

test('a request needs its signature, and a person their login', async () => {
  const { token } = await sandbox.deed('signIn', { mobile: '13800000001' })
  const refresh = (headers: object) => sandbox.call('/corvex/user/refresh', {}, { ...headers })
  expect(await refresh({ token })).toMatchObject({
    status: 200,
    code: 1,
    data: { userinfo: { id: 1, token } },
  })
  expect(await refresh({ token, Sign: 'forged' })).toMatchObject({ status: 403 })
  expect(await refresh({ token: 'forged' })).toMatchObject({ status: 401, msg: '请先登录' })
})

test.each([
  ['a text', { list: [{ text: '长'.repeat(20_000) }] }, { list: [{ text: '长'.repeat(20_001) }] }],
  ['a list', { list: Array(200).fill(0) }, { list: Array(201).fill(0) }],
  [
    'a list in place of a text',
    { text: Array(2).fill('长'.repeat(9999)) },
    { text: Array(3).fill('长'.repeat(9999)) },
  ],
  [
    'a list of lists',
    { text: [[[['长']]]] },
    {
      text: Array(3000)
        .fill(0)
        .reduce(list => [list], []),
    },
  ],
  [
    'a request',
    { list: Array(5).fill({ text: 'a'.repeat(19_000) }) },
    { list: Array(6).fill({ text: 'a'.repeat(19_000) }) },
  ],
])('%s is no longer than forms need, and who sends more is told so', async (_, fits, isMore) => {
  const send = (fields: object) => sandbox.call('/corvex/find/comments/addData', fields)
  expect(await send(fits)).toMatchObject({ msg: '请先登录' })
  expect(await send(isMore)).toMatchObject({ msg: expect.stringContaining('请精简后再试') })
})

test('what a query carries is signed as text, in the path or beside it', async () => {
  const key = appKey(`ws://${sandbox.host}/gateway`, 'sandbox')
  const get = (path: string, Sign: string) => sandbox.ask(`/api${path}`, { headers: { Sign } })
  const check = '/corvex/token/check'
  const signed = await Promise.all([
    get(`${check}?page=2&of=%E8%8C%B6`, sign(check, { page: 2, of: '茶' }, key)),
    get(`${check}?page=2&of=1`, sign(`${check}?page=2`, { of: 1 }, key)),
    get(`${check}?page=3`, sign(check, { page: 2 }, key)),
  ])
  expect(signed.map(({ status }) => status)).toEqual([200, 200, 403])
})

test('a journey has a world of its own, and the other one outlives a restart', async () => {
  const journey = { cookie: 'sandbox-world=a' }
  const mobile = '13911112222'
  const here = await sandbox.deed('signIn', { mobile })
  const there = await sandbox.deed('signIn', { mobile }, journey)
  expect(await sandbox.call('/corvex/user/refresh', {}, { ...journey, token: here.token })).toMatchObject({
    status: 401,
  })
  await sandbox.stop()
  sandbox = await start()
  const refresh = (token: string) => sandbox.call('/corvex/user/refresh', {}, { token })
  expect(await refresh(here.token)).toMatchObject({ code: 1, data: { userinfo: { mobile } } })
  expect(await refresh(there.token)).toMatchObject({ status: 401 })
})

test('what is asked for once more by the same name is done once, also after a restart', async () => {
  const login = async (headers: object, mobile = '13800000001') => {
    const fields = { mobile, captcha: '888888' }
    const named = { uuid: 'a', 'Idempotency-Key': 'first', ...headers }
    return (await sandbox.call('/corvex/user/mobilelogin', fields, named)).data?.userinfo.token
  }
  // What did nothing is done after all.
  await sandbox.deed('answerNext', { path: '/corvex/user/mobilelogin', status: 500 })
  expect(await login({})).toBeUndefined()
  const token = await login({})
  await sandbox.stop()
  expect(readFileSync(join(folder, 'world.json'), 'utf8')).not.toContain(token)
  sandbox = await start()
  expect(await login({})).toBe(token)
  const others = [login({ uuid: 'b' }), login({ 'Idempotency-Key': 'next' }), login({}, '13800000004')]
  expect(new Set([token, ...(await Promise.all(others))]).size).toBe(4)
})

test('only what is answered can go wrong', async () => {
  const spoil = async (path: string) => (await sandbox.deed('answerNext', { path })).status
  const paths = ['/merch/shopInfo/shopId/3', '/api/didi/getLink', '/passport/login', '*']
  expect(await Promise.all(paths.map(spoil))).toEqual([200, 200, 200, 200])
  expect(await spoil('/corvex/user/renamed')).toBe(400)
})

test('a stored world of another shape is put aside', async () => {
  const file = join(folder, 'world.json')
  await sandbox.deed('signIn', { mobile: '13911112222' })
  await sandbox.stop()
  writeFileSync(file, readFileSync(file, 'utf8').replace('"shape":"', '$&older'))
  sandbox = await start()
  expect(await sandbox.deed('signIn', { mobile: '13800000001' })).toMatchObject({ status: 200 })
  expect(readdirSync(folder)).toContain('world.json.old')
})

test('answers are taken for nothing but data, and only come over a safe line', async () => {
  const answer = await fetch(`http://${sandbox.host}/api/corvex/token/check`)
  const names = ['X-Content-Type-Options', 'Strict-Transport-Security', 'Content-Security-Policy']
  expect(names.map(name => answer.headers.get(name))).toEqual(['nosniff', 'max-age=31536000', null])
})

/** A phone at the gateway, signed in. */
async function takePhone(mobile: string, headers: Record<string, string> = {}) {
  const { token } = await sandbox.deed('signIn', { mobile }, headers)
  const call = (path: string, data: object) => sandbox.call(path, data, { ...headers, token })
  async function connect() {
    const socket = new WebSocket(`ws://${sandbox.host}/gateway`, { headers })
    const frame = () =>
      new Promise<Record<string, unknown>>(resolve =>
        socket.once('message', data => resolve(JSON.parse(String(data)))),
      )
    const { client_id } = await frame()
    await call('/corvex/chat/shake', { client_id })
    return { socket, frame }
  }
  return { ...(await connect()), call, connect }
}

test('a frame reaches the person that the connection was tied to, in their world', async () => {
  const journey = { cookie: 'sandbox-world=b' }
  const { socket, frame } = await takePhone('13800000001', journey)
  const next = frame()
  const send = (headers: object) =>
    sandbox.deed('sendFrame', { user: 1, frame: { type: 'order' } }, { ...headers })
  expect(await send({})).toMatchObject({ reached: 0 })
  expect(await send(journey)).toMatchObject({ reached: 1 })
  expect(await next).toEqual({ type: 'order' })
  socket.terminate()
})

test('a phone that comes back asks for its live room before it is connected, and hears it all the same', async () => {
  const phone = await takePhone('13800000001')
  phone.socket.terminate()
  await phone.call('/corvex.live/joinGroup', { liveid: '8803', tab: 'a' })
  const { socket } = await phone.connect()
  const heard: unknown[] = []
  socket.on('message', data => heard.push(JSON.parse(String(data))))
  await sandbox.deed('talkLive', { live: 1, user: 14, text: '在吗' })
  await expect
    .poll(() => heard)
    .toContainEqual(expect.objectContaining({ online: 25, message: { type: 'msg', text: '在吗' } }))
  socket.terminate()
})

test('a message is the sender’s, whoever the frame says that it is from', async () => {
  const [member, friend] = [await takePhone('13800000001'), await takePhone('13800000004')]
  const message = { type: 'text', content: { text: '到了吗' } }
  const arrives = friend.frame()
  member.socket.send(JSON.stringify({ type: 'chat', to_id: 4, form: { id: 3, name: '顾掌柜' }, message }))
  const { id, form } = await arrives
  expect(form).toMatchObject({ id: 1, name: '林小满' })

  const latest = async (phone: typeof member, to_id: number) =>
    (await phone.call('/corvex/chat/history', { to_id, page: 1 })).data.data[0]
  expect(await latest(member, 4)).toMatchObject({ id, type: 'chat', message })
  const withdraw = (phone: typeof member) => phone.call('/corvex/chat/deleteMsg', { msg_id: id })
  expect(await withdraw(friend)).toMatchObject({ code: 0 })
  expect(await withdraw(member)).toMatchObject({ code: 1 })
  expect(await latest(friend, 1)).toMatchObject({ id, type: 'sys' })
  expect(await latest(member, 4)).not.toMatchObject({ id })
  for (const { socket } of [member, friend]) socket.terminate()
})

test('a picture reaches others only from the own storage: any other place would learn who looks at it', async () => {
  const [member, friend] = [await takePhone('13800000001'), await takePhone('13800000004')]
  const picture = (host: string) => ({ w: 1, h: 1, url: `http://${host}/cdn/upload/${'0'.repeat(32)}.jpg` })
  const arrives = friend.frame()
  const wide = { ...picture(sandbox.host), w: '1px; position: fixed' }
  for (const content of [picture('evil.example'), wide, picture(sandbox.host)])
    member.socket.send(JSON.stringify({ type: 'chat', to_id: 4, message: { type: 'img', content } }))
  expect(await arrives).toMatchObject({ message: { content: picture(sandbox.host) } })
  for (const { socket } of [member, friend]) socket.terminate()
})
