import { expect, test, vi } from 'vitest'
import { servers } from '@/servers'
import { settings } from '@/settings'
import { upload } from './files'
import type { User } from './keptRecords'
import type { Outgoing } from './pictures'
import { storage } from './storage'

const fetched = vi.fn<(url: URL, init: RequestInit) => Promise<unknown>>()
vi.stubGlobal('fetch', fetched)
const answer = (data: object) =>
  fetched.mockResolvedValue({ status: 200, json: async () => ({ code: 1, data }) })

test('only our own servers learn with an upload who is signed in', async () => {
  Object.assign(servers, { appurl: 'https://api.example/v1' })
  Object.assign(settings, { ownServers: ['https://api.example/v1'] })
  storage.set('corvex:user', { token: 'T' } as User)
  answer({ url: '/a.png' })
  for (const host of ['https://api.example', 'https://storage.example', 'https://api.example.evil'])
    await upload(`${host}/upload`, new Blob() as Outgoing)
  expect(fetched.mock.calls.map(([, { headers }]) => headers)).toEqual([{ token: 'T' }, {}, {}])
})

test('a picture without a name goes up under one with an ending', async () => {
  const append = vi.spyOn(FormData.prototype, 'append')
  answer({ url: '/a.png' })
  await upload('/upload', new Blob([], { type: 'image/jpeg' }) as Outgoing)
  expect(append).toHaveBeenLastCalledWith('file', expect.anything(), 'file.jpg')
})

test.each([
  [{ url: '/a.png', fullurl: 'https://storage.cn/a.png' }, 'https://storage.cn/a.png'],
  [{ fullurl: 'https://storage.cn/a.png' }, 'https://storage.cn/a.png'],
  [{ url: '/a.png' }, `${settings.cdnurl}/a.png`],
  [{ url: 'a.png' }, `${settings.cdnurl}/a.png`],
  [{ url: 'https://storage.cn/a.png' }, 'https://storage.cn/a.png'],
])('a file that lies at %j is found at %s', async (data, fullurl) => {
  answer(data)
  expect(await upload('/upload', new Blob() as Outgoing)).toMatchObject({ fullurl })
})
