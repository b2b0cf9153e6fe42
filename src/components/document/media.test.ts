import { expect, test } from 'vitest'
import { settings } from '@/settings'
import { fitMedia } from './media'

test.each([
  [
    'a picture, however it was written',
    `<IMG width="900" class='big' SRC='/uploads/a.png' onerror="x()">`,
    `<img style="display: block; max-width: 100%;" src="${settings.cdnurl}/uploads/a.png?w=1000">`,
  ],
  [
    'a video keeps its address',
    '<video poster="/p.png" src="https://v.example/a.mp4">旧</video>',
    '<video style="width: 100%;" controls="" width="350" src="https://v.example/a.mp4">旧</video>',
  ],
  ['no address, nothing to fit', '<img alt="无"><img src="">', '<img alt="无"><img src="">'],
  [
    'a source in a child tag',
    '<video poster="/p.png"><source src="/a.mp4"></video>',
    '<video poster="/p.png"><source src="/a.mp4"></video>',
  ],
])('%s', (_, html, fitted) => expect(fitMedia(html)).toBe(fitted))
