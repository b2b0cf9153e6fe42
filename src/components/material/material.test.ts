import { expect, test } from 'vitest'
import { wordsOf } from './material'

test.each([
  ['<p>早安</p><p>领红包&nbsp;去</p>', '早安\n领红包 去'],
  ['<p style="color: red">早安</p>\n<p>领红包<br/>去</p>\n', '早安\n领红包\n去'],
  ['a &lt;b&gt; <video src="/a.mp4"></video>', 'a <b>'],
  ['', ''],
])('%j reads %j', (html, words) => expect(wordsOf(html)).toBe(words))
