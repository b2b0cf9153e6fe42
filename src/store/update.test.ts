import { beforeEach, expect, test, vi } from 'vitest'
import type { UpdateRecord } from '@/api/common'
import { feedback } from '@/platform/feedback'
import * as pages from '@/platform/pages'
import * as request from '@/platform/request'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'
import { checkUpdate, downloadUpdate, ignoreUpdate, update } from './update'

const installer = vi.hoisted(() => {
  const files = new Map<string, Blob>()
  return {
    files,
    download: vi.fn(async () => new Blob(['new'])),
    install: vi.fn(async () => {}),
    keepPackage: async (path: string, file: Blob) => files.set(path, file),
    keptPackage: async (path: string) => files.get(path),
    dropPackage: async (path: string) => files.delete(path),
  }
})
vi.mock('@/platform/installer', () => installer)
const call = vi.spyOn(request, 'call')
const openPage = vi.spyOn(pages, 'openPage').mockResolvedValue()

const url = `${settings.cdnurl}/234.wgt`

const offer = async (record: Partial<UpdateRecord> = {}) => {
  const data = {
    versionCode: 234,
    androidLink: '/234.wgt',
    iosLink: '',
    content: '新',
    enforce: 0,
    ...record,
  }
  call.mockResolvedValue({ code: 1, msg: '', status: 200, told: false, data } as never)
  await checkUpdate()
}
const answer = async (agreed: boolean) => {
  await vi.waitFor(() => expect(feedback.question).toBeDefined())
  feedback.question!.answer(agreed)
}

beforeEach(() => {
  localStorage.clear()
  installer.files.clear()
  vi.clearAllMocks()
  update.update = false
})

test.each([
  ['a newer build is offered', { versionCode: '234' }, true],
  ['the running one is not', { versionCode: '233' }, false],
  ['nor is what has no number', { versionCode: '' }, false],
  ['a text forces nothing', { enforce: '1' }, true],
])('%s', async (_, record, asked) => {
  await offer(record)
  expect(update.update).toBe(asked)
  expect(installer.download).not.toHaveBeenCalled()
})

test('a forced one installs itself without a question', async () => {
  await offer({ enforce: 1 })
  await vi.waitFor(() => expect(installer.install).toHaveBeenCalled())
  expect(update.update).toBe(false)
})

test('a whole installer has its own page', async () => {
  await offer({ androidLink: '/234.apk' })
  expect(openPage).toHaveBeenCalledWith(expect.stringContaining('upgrade-popup'))
  expect(update.update).toBe(false)
})

test('ignoring is for good', async () => {
  await offer()
  ignoreUpdate()
  call.mockClear()
  await checkUpdate()
  expect(call).not.toHaveBeenCalled()
})

test('a download that breaks off gives the buttons back', async () => {
  await offer()
  installer.download.mockRejectedValueOnce(new Error('HTTP 404'))
  await downloadUpdate()
  expect(update).toMatchObject({ update: true, download: { start: false } })
  expect(feedback.toast?.text).toBe(`有更新，但更新文件异常：${url}`)
  expect(storage.get('corvex:update')).toBeUndefined()
})

test('a package that waits is installed later, fetched anew if that fails, and cleared away when it runs', async () => {
  await offer()
  installer.install.mockRejectedValueOnce(new Error('空间不足'))
  await downloadUpdate()
  expect(storage.get('corvex:update')).toEqual({ path: url, ignore: false })

  installer.install.mockRejectedValueOnce(new Error('空间不足'))
  await Promise.all([downloadUpdate(), answer(true)])
  expect(installer.download).toHaveBeenCalledTimes(1)
  expect(installer.files.size).toBe(0)

  await downloadUpdate()
  expect(installer.download).toHaveBeenCalledTimes(2)
  await offer({ versionCode: 233 })
  expect(installer.files.size).toBe(0)
  expect(storage.get('corvex:update')).toBeUndefined()
})
