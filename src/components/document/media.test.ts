import { expect, test } from 'vitest'
import { mediaIn } from './media'

test('finds pictures and videos however they were written', () => {
  const html = `<p><img data-src="/lazy.png" src='/a.png'><IMG\nsrc="/b.jpeg?x=1"></p>
    <video src="/c.mp4"></video><video><source src="/d.mp4"></video><img>`
  expect(mediaIn(html, 'img')).toEqual(['/a.png', '/b.jpeg?x=1'])
  expect(mediaIn(html, 'video')).toEqual(['/c.mp4', '/d.mp4'])
})
