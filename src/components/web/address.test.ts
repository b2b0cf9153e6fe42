import { expect, test } from 'vitest'
import type { UserInfo } from '@/api/user'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'
import { withLogin } from './address'

Object.assign(settings, { shangwuurl: 'https://b.example/shangwu', gameurl: 'https://g.example/play' })

test.each([
  [
    'the edition for businesses',
    'https://b.example/shangwu/news',
    undefined,
    'https://b.example/shangwu/news?token=T',
  ],
  ['the game, for players', 'https://g.example/play?token=', 'fish', 'https://g.example/play?token=T'],
  ['the game, for others', 'https://g.example/play?token=', undefined, 'https://g.example/play?token='],
  ['a host that begins alike', 'https://b.example.evil/shangwu', undefined, 'https://b.example.evil/shangwu'],
  ['a host behind a name', 'https://b.example@evil/shangwu', undefined, 'https://b.example@evil/shangwu'],
  ['a neighbour', 'https://b.example/shangwu-evil', undefined, 'https://b.example/shangwu-evil'],
  ['a neighbour of the game', 'https://g.example/?to=', 'fish', 'https://g.example/?to='],
  ['strangers', 'https://elsewhere.example/?token=', 'fish', 'https://elsewhere.example/?token='],
])('who learns the login token: %s', (_, link, type, expected) => {
  expect(withLogin(link, type)).toBe(link)
  storage.set('userinfo', { token: 'T' } as UserInfo)
  expect(withLogin(link, type)).toBe(expected)
  storage.remove('userinfo')
})

test('links lead on where the operator has no such sites', () => {
  Object.assign(settings, { shangwuurl: '', gameurl: '' })
  storage.set('userinfo', { token: 'T' } as UserInfo)
  expect(withLogin('https://elsewhere.example/', 'fish')).toBe('https://elsewhere.example/')
})
