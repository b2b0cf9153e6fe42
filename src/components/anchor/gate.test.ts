import { expect, test } from 'vitest'
import { settings } from '@/settings'
import { gateOf } from './gate'

const given = `${settings.streamurl}/push/a`
const other = `${settings.streamurl}/push/b`

test.each([
  [undefined, given],
  ['/push/b', other],
  [other, other],
  ['https://evil.example/push/b', given],
  ['//evil.example/push/b', `${settings.streamurl}//evil.example/push/b`],
  ['/../api/push/b', given],
  ['rtmp://evil.example/b', given],
  ['push/b', given],
])('a link to %s sends the camera to %s', (linked, wanted) => {
  expect(gateOf('/push/a', linked)).toBe(wanted)
})
