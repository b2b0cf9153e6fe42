import { expect, test } from 'vitest'
import type { UserInfo } from '@/api/user'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'
import { withLogin } from './address'

const { gameurl, shangwuurl } = settings

test.each([
  ['the edition for businesses', `${shangwuurl}/news`, undefined, `${shangwuurl}/news?token=T`],
  ['the game, for players', `${gameurl}?token=`, 'fish', `${gameurl}?token=T`],
  ['the game, for others', `${gameurl}?token=`, undefined, `${gameurl}?token=`],
  ['strangers', 'https://elsewhere.example/?token=', 'fish', 'https://elsewhere.example/?token='],
])('who learns the login token: %s', (_, link, type, expected) => {
  expect(withLogin(link, type)).toBe(link)
  storage.set('userinfo', { token: 'T' } as UserInfo)
  expect(withLogin(link, type)).toBe(expected)
  storage.remove('userinfo')
})
