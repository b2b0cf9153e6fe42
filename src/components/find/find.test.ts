import { expect, test } from 'vitest'
import { lackOf } from './lacks'
import { plainText } from './posts'

const full = { content: '<p>好喝</p>', pictures: 1, goods: 1, video: { id: 'a', total: 0 } }

test.each([
  ['want', {}, undefined],
  ['want', { pictures: 0, content: '' }, '至少添加一张图片'],
  ['want', { content: '', goods: 0 }, '请编辑种草详情~'],
  ['want', { goods: 0 }, '至少选择一个商品'],
  ['video', { goods: 0, pictures: 0 }, undefined],
  ['video', { video: { id: '', total: 9 }, content: '' }, '请上传视频'],
  ['video', { video: { id: 'a', total: 9 } }, '视频还没有上传完成哦~'],
  ['video', { content: '' }, '请编辑视频标题~'],
] as const)('%s with %j lacks %s', (type, facts, lack) => {
  expect(lackOf(type, { ...full, ...facts })).toBe(lack)
})

test.each([
  ['<p>早 安</p>', '早安'],
  ['1 <b class="a">&lt;</b> 2<br>', '1<2'],
  ['', ''],
])('%j shows in lists as %j', (html, text) => {
  expect(plainText(html)).toBe(text)
})
