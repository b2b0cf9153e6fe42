import { expect, test } from 'vitest'
import { areParagraphs, linesOf, paragraphs } from './paragraphs'

test.each([
  ['头春的茶\n先到先得 ', '<p>头春的茶</p><p>先到先得</p>', '头春的茶\n先到先得'],
  [
    '<img onerror=alert(1)> & co',
    '<p>&lt;img onerror=alert(1)&gt; &amp; co</p>',
    '<img onerror=alert(1)> & co',
  ],
  ['\n', '', ''],
])('%j is kept as paragraphs', (text, html, lines) => {
  expect(paragraphs(text)).toBe(html)
  expect(linesOf(html)).toBe(lines)
  expect(areParagraphs(html)).toBe(html !== '')
})

test.each([
  '好',
  '<p><br></p>',
  '<p class="a">好</p>',
  '<p>好</p> ',
  '<p>好</p><video src="//a.cn"></video>',
])('%j is more than paragraphs', html => expect(areParagraphs(html)).toBe(false))
