import { mkdtempSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { WebSocket } from 'ws'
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
  openSandbox({ httpServer, middlewares, config: { env: {} } } as never, join(folder, 'world.json'))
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

test('a stored world of another shape is put aside', async () => {
  const file = join(folder, 'world.json')
  await sandbox.deed('signIn', { mobile: '13911112222' })
  await sandbox.stop()
  writeFileSync(file, readFileSync(file, 'utf8').replace('ledger', 'accounts'))
  sandbox = await start()
  expect(await sandbox.deed('signIn', { mobile: '13800000001' })).toMatchObject({ status: 200 })
  expect(readdirSync(folder)).toContain('world.json.old')
})

test('a frame reaches the person that the connection was tied to, in their world', async () => {
  const journey = { cookie: 'sandbox-world=b' }
  const { token } = await sandbox.deed('signIn', { mobile: '13800000001' }, journey)
  const socket = new WebSocket(`ws://${sandbox.host}/gateway`, { headers: journey })
  const frame = () => new Promise<string>(resolve => socket.once('message', data => resolve(String(data))))
  const { client_id } = JSON.parse(await frame())
  await sandbox.call('/corvex/chat/shake', { client_id }, { ...journey, token })
  const next = frame()
  const send = (headers: object) =>
    sandbox.deed('sendFrame', { user: 1, frame: { type: 'order' } }, { ...headers })
  expect(await send({})).toMatchObject({ reached: 0 })
  expect(await send(journey)).toMatchObject({ reached: 1 })
  expect(await next).toBe('{"type":"order"}')
  socket.terminate()
})
