import { expect, test, vi } from 'vitest'
import * as album from '@/platform/album'
import { feedback } from '@/platform/feedback'
import { mediaIn, saveMedia } from './media'

test('finds pictures and videos however they were written', () => {
  const html = `<p><img data-src="/lazy.png" src='/a.png'><IMG\nsrc="/b.jpeg?x=1"></p>
    <video src="/c.mp4"></video><video><source src="/d.mp4"></video><img>`
  expect(mediaIn(html, 'img')).toEqual(['/a.png', '/b.jpeg?x=1'])
  expect(mediaIn(html, 'video')).toEqual(['/c.mp4', '/d.mp4'])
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
