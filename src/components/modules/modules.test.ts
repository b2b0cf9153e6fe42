import { expect, test, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import { inRem } from './boxes'
import { drawable } from './kinds'
import PageModules from './PageModules.vue'

// Styles of packages are nothing for tests.
vi.mock('vant/es/swipe/style', () => ({}))
vi.mock('vant/es/swipe-item/style', () => ({}))
vi.mock('vant/es/popup/style', () => ({}))

const title = (text: string) => ({ type: 'categoryTitle', params: { title: text }, style: {}, data: null })

test('a module that nobody knows, that lacks its content or that breaks is left out, and the others stand', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const box = document.createElement('div')
  const items = [
    null,
    title('第一'),
    { type: 'constructor', params: {}, style: {}, data: null },
    { type: 'menu', params: {}, style: {}, data: '没有' },
    { type: 'video', params: {}, style: {}, data: [] },
    { type: 'seckill', params: {}, style: { height: '10px' }, data: { endtime: 1 } },
    { type: 'categoryTitle', data: null },
    title('第二'),
  ]
  createApp(PageModules, { items }).mount(box)
  await nextTick()
  expect(box.textContent).toBe('第一第二')
  expect(box.querySelectorAll('section')).toHaveLength(3)
})

test('adverts and group buys belong to the pages of the mall', () => {
  const items = ['advertBanner', 'advertImage', 'groups'].map(type => ({ type, data: [{}] }))
  expect(drawable(items, false)).toEqual([])
  expect(drawable(items, true)).toHaveLength(3)
  expect(drawable(undefined, true)).toEqual([])
})

test('lengths in rpx follow the screen, others stand as they are', () =>
  expect(['10px 24rpx 7.5rpx', 4, undefined].map(inRem)).toEqual(['10px 0.24rem 0.075rem', '4', '']))
