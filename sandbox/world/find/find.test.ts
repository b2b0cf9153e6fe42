/*
 * Tries the find feed through its endpoints, without a server: ask calls the handler in answers
 * with a made-up question. A refusal comes back as its text, so accepted and refused calls are
 * both checked by what they return. Time moves by passTime, and some tests reach into the world to
 * set up or inspect records.
 */
import { beforeEach, expect, test } from 'vitest'
import { answers } from '../../answers'
import { seedWorld, type World } from '..'
import { passTime } from '../clock'
import { demo } from '../people/demo'
import { personById } from '../people/people'
import { statistics } from '../statistics'

let world: World
// The tests add, empty and alter records, so each gets a world of its own.
beforeEach(() => {
  world = seedWorld()
})

/** Somebody asks something; a refusal is told by its text. */
function ask<K extends keyof typeof answers>(endpoint: K, send: object, user?: number) {
  const visitor = user ? personById(world, user) : undefined
  const question = { world, send, visitor, me: () => visitor!, once: () => {}, origin: '' }
  try {
    return answers[endpoint](question as never) as never
  } catch (refusal) {
    return (refusal as { msg: string }).msg as never
  }
}

const picture = `http://a.cn/cdn/upload/${'0'.repeat(32)}.jpg`
const words = { type: 'want', content: '<p>好喝</p>', goods_ids: [401], video_id: '', images: [picture] }

test('only its author sees a new post until it has passed all stages, or once it is against the rules', () => {
  expect(ask('POST /corvex/find/find/addData', words, demo.friend)).toBeUndefined()
  // publish adds at the end, so the new post is the last.
  const post = world.posts.at(-1)!
  const own = () =>
    ask<'GET /corvex/find/find/getDetails'>('GET /corvex/find/find/getDetails', post, demo.friend)
  // A post comes back as an object, a refusal as a string.
  const seen = (user: number) => typeof ask('GET /corvex/find/find/getDetails', post, user) === 'object'
  expect([seen(demo.friend), seen(demo.member)]).toEqual([true, false])
  expect(own()).toMatchObject({ state: 'publish' })
  // A want post is in publish for 3 seconds and in examine for 15 more. After 5 seconds it is in
  // the second stage, after 20 it is past both.
  passTime(world, 5)
  expect(own()).toMatchObject({ state: 'examine' })
  passTime(world, 15)
  expect([seen(demo.friend), seen(demo.member)]).toEqual([true, true])
  // This is the very object in world.posts, so the next question sees the change.
  post.hazard = true
  expect([seen(demo.friend), seen(demo.member)]).toEqual([true, false])
})

test.each([
  ['without a picture', { images: [] }, '至少添加一张图片'],
  ['with a picture from elsewhere', { images: ['http://a.cn/b.jpg'] }, '至少添加一张图片'],
  ['without words', { content: '<p><br></p>' }, '请填写内容'],
  [
    'with pictures among the words',
    { content: '<p>好</p><img src="//evil.example">' },
    '内容只支持文字，请重新编辑',
  ],
  ['with somebody else’s video', { type: 'video', video_id: 'a' }, '请上传视频'],
  ['about goods that aren’t there', { goods_ids: [1, 99_999] }, '所选商品已下架'],
])('nothing is published %s', (_, facts, reason) => {
  // Counted before the call, to show that a refusal adds nothing.
  const { length } = world.posts
  expect(ask('POST /corvex/find/find/addData', { ...words, ...facts }, demo.friend)).toBe(reason)
  expect(world.posts).toHaveLength(length)
})

test('a merchant is followed as a shop, and only shops are counted as such', () => {
  const turn = (id: string) =>
    ask('POST /corvex/find/user/setFindUser', { id, type: 'follow' }, demo.newcomer)
  // The first number belongs to shop 4; the second is 900000 + 4, a person without a shop. Both
  // can be followed, but concern counts one.
  const [shop, person] = ['700004', '900004']
  expect([shop, person].map(turn)).toEqual([{ data: 1 }, { data: 1 }])
  expect(statistics(world, demo.newcomer).dynamic.concern).toBe(1)
  const profile = (id: string) => ask('POST /corvex/find/user/userInfo', { id }, demo.newcomer)
  expect(profile(shop)).toMatchObject({ user_id: demo.merchant, isFollow: 1, shop: { id: 4 } })
  // The same call again ends the follow.
  expect(turn(shop)).toEqual({ data: 0 })
  expect(profile(shop)).toMatchObject({ isFollow: 0 })
})

test('an answer stands below what it answers, and goes with it; nobody deletes what others say', () => {
  const post = world.posts.find(({ hazard }) => !hazard)!
  // Emptied so that the first record and the counts come from this test alone.
  world.postComments = []
  const say = (user: number, facts: object) =>
    ask('POST /corvex/find/comments/addData', { find_id: post.id, content: '好看', ...facts }, user)
  const talk = () => ask('GET /corvex/find/comments/getList', { id: post.id }, demo.member) as object
  say(demo.member, {})
  const { id } = world.postComments[0]!
  // Names the author of the comment itself, so the words stay bare. The next call names somebody
  // who answered below it and gets the 回复 prefix.
  say(demo.friend, { pid: id, to: '林小满' })
  say(demo.merchant, { pid: id, to: '陈大海' })
  expect(talk()).toMatchObject({
    count: 3,
    list: [{ owner: true, childlist: [{ content: '好看' }, { content: '回复 陈大海：好看', owner: false }] }],
  })
  expect(say(demo.friend, { pid: 1 })).toBe('该评论已被删除')
  expect(say(demo.friend, { pid: id, to: '客服小Dov' })).toContain('请刷新后再试')
  // One character over the limit.
  expect(say(demo.friend, { content: '好'.repeat(101) })).toBe('评论最多100字')
  const remove = (user: number) => ask('POST /corvex/find/comments/delData', { id }, user)
  expect(remove(demo.friend)).toBe('只能删除自己的评论')
  remove(demo.member)
  // Zero, because both answers went with the comment.
  expect(talk()).toMatchObject({ count: 0, list: [] })
})
