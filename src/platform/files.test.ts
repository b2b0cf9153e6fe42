import { expect, test, vi } from 'vitest'
import { settings } from '@/settings'
import { uploadFile } from './files'
import * as request from './request'

test.each([
  [{ url: '/upload/a.mp3', fullurl: 'https://storage.cn/a.mp3' }, 'https://storage.cn/a.mp3'],
  [{ url: '/upload/a.mp3' }, `${settings.cdnurl}/upload/a.mp3`],
  [{ url: 'upload/a.mp3' }, `${settings.cdnurl}/upload/a.mp3`],
  [{ url: 'https://storage.cn/a.mp3' }, 'https://storage.cn/a.mp3'],
])('a file that lies at %j is found at %s', async (data, address) => {
  const granted = { code: 1, msg: '', status: 200, told: false } as const
  vi.spyOn(request, 'call').mockResolvedValue({ ...granted, data: { uploadurl: '/upload' } } as never)
  vi.spyOn(request, 'upload').mockResolvedValue({ ...granted, data } as never)
  expect(await uploadFile(new Blob([], { type: 'audio/mpeg' }))).toBe(address)
})
