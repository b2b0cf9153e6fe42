import { expect, test, vi } from 'vitest'
import * as album from '@/platform/album'
import { feedback } from '@/platform/feedback'
import { mediaIn, saveMedia, savePictures } from './media'

test('finds pictures and videos however they were written', () => {
  const html = `<p><img data-src="/lazy.png" src='/a.png'><IMG\nsrc="/b.jpeg?x=1"></p>
    <video src="/c.mp4"></video><video><source src="/d.mp4"></video><img>`
  expect(mediaIn(html, 'img')).toEqual(['/a.png', '/b.jpeg?x=1'])
  expect(mediaIn(html, 'video')).toEqual(['/c.mp4', '/d.mp4'])
})

test.each([
  [['/a.jpg', '/b.jpg'], 2, '保存成功'],
  [['/a.jpg', '/lost.jpg', '/c.jpg'], 1, '下载失败'],
  [['/lost.jpg'], 0, '下载失败'],
])('of %o the first %i are saved', async (addresses, count, told) => {
  const save = vi.spyOn(album, 'saveToAlbum').mockClear().mockResolvedValue(true)
  vi.stubGlobal('fetch', async (address: string) => {
    return new Response('x', { status: address.includes('lost') ? 404 : 200 })
  })
  await savePictures(addresses)
  expect(save.mock.calls.flat()).toHaveLength(count)
  expect(feedback.toast?.text).toBe(told)
})

test.each([
  ['<img src="/a.png"><video src="/b.mp4">', '图片保存成功\n视频保存成功'],
  ['<img src="/a.png"><img src="/lost.png">', '图片保存成功\n1个下载失败'],
  ['<img src="/lost.png">', '保存失败'],
])('%s: %s', async (html, told) => {
  vi.spyOn(album, 'saveToAlbum').mockResolvedValue(true)
  vi.stubGlobal('fetch', async (address: string) => {
    const headers = { 'Content-Type': address.includes('.mp4') ? 'video/mp4' : 'image/png' }
    return new Response('x', { headers, status: address.includes('lost') ? 404 : 200 })
  })
  await saveMedia(html)
  expect(feedback.toast?.text).toBe(told)
})
