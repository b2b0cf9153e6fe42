import { expect, test } from 'vitest'
import { linesOf, paragraphs } from './paragraphs'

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
})
