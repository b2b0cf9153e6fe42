import { expect, test } from 'vitest'
import type { UserInfo } from '@/api/user'
import { storage } from '@/platform/storage'
import { inviteLink, messageOf, missing, webLink } from './share'

const card = { title: '蓝牙耳机', text: '总有一件适合您', image: '/a.png', href: '/#/a', media: '/a.mp4' }

test('each type sends its own part of a card', () => {
  expect(messageOf(card, 'chat')).toEqual({
    title: '蓝牙耳机',
    text: card.text,
    image: '/a.png',
    href: '/#/a',
  })
  expect(messageOf({ ...card, type: 'text' }, 'chat')).toEqual({ text: card.text })
  expect(messageOf({ ...card, type: 'picture' }, 'chat')).toEqual({ image: '/a.png' })
  expect(messageOf({ ...card, type: 'program', image: '' }, 'chat').image).toMatch(/logo\.png$/)
})

test('the timeline has one line: the summary, if there is one', () => {
  expect(messageOf(card, 'timeline').title).toBe(card.text)
  expect(messageOf({ ...card, text: '' }, 'timeline').title).toBe(card.title)
  expect(messageOf({ ...card, keepsTitle: true }, 'timeline').title).toBe(card.title)
})

test.each([
  [{ title: '' }, '分享内容不能为空'],
  [{ image: '' }, '分享图片不能为空'],
  [{ title: '', type: 'text' }, '分享内容不能为空'],
  [{ image: '', type: 'program' }, undefined],
  [{}, undefined],
] as const)('%o lacks %s', (change, lack) => expect(missing({ ...card, ...change })).toBe(lack))

test('a link says who invited, and keeps its values apart', () => {
  storage.set('userinfo', { invite_code: '800001' } as UserInfo)
  expect(inviteLink('pages/shop/index', { id: 3, title: 'a&b' })).toMatch(
    /\/#\/pages\/shop\/index\?id=3&title=a%26b&invite_code=800001$/,
  )
  storage.remove('userinfo')
  expect(inviteLink('pages/shop/index')).toBe(webLink('pages/shop/index'))
})
