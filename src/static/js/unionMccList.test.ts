import { expect, test } from 'vitest'
import { unionMccList } from './unionMccList'

/** The third level may hold dashes of its own. */
const levelsOf = (text: string) => /^(.*?)—(.*?)—(.*)$/.exec(text)!.slice(1) as [string, string, string]

const count = (texts: string[]) =>
  Object.fromEntries([...new Set(texts)].map(text => [text, texts.filter(other => other === text).length]))

test('each code and each description stands for one kind of business, in six fields of trade', () => {
  expect(unionMccList).toHaveLength(363)
  expect(new Set(unionMccList.map(({ MCC }) => MCC)).size).toBe(363)
  expect(new Set(unionMccList.map(({ Desc }) => Desc)).size).toBe(363)
  const levels = unionMccList.map(({ Desc }) => levelsOf(Desc))
  expect(levels.flat().filter(level => !level || level !== level.trim())).toEqual([])
  expect(Object.entries(count(levels.map(([first]) => first)))).toEqual([
    ['生活百货', 89],
    ['专业销售', 39],
    ['网络虚拟', 44],
    ['商业及生活服务', 116],
    ['航旅交通', 29],
    ['专业服务', 46],
  ])
  expect(Object.values(count(levels.map(([, second]) => second)))).toEqual([
    ...[12, 6, 1, 12, 4, 3, 13, 9, 13, 9, 5, 17, 16, 8, 22, 8, 4, 2, 5, 19],
    ...[10, 19, 6, 19, 5, 4, 4, 1, 7, 13, 3, 5, 12, 17, 18, 3, 9, 9, 6, 5],
  ])
})

test.each([
  [1, 5411, '生活百货', '百货商城', '超市（非平台类）'],
  [18, 7995, '网络虚拟', '彩票', '彩票'],
  [28, 742, '商业及生活服务', '承包商（农业、建筑、出版）', '兽医服务'],
  [33, 7013, '商业及生活服务', '房地产', '不动产代理——房地产经纪'],
  [34, 6513, '商业及生活服务', '房地产', '不动产管理－物业管理'],
  [70, 4901, '商业及生活服务', '公共事业', '公共事业-电力缴费'],
  [158, 9950, '专业服务', '其他', '站内清算'],
  [355, 7511, '商业及生活服务', '生活服务', '货品停放交易(国际专用)'],
  [357, 6071, '商业及生活服务', '无人值守服务', '自助贩卖机'],
  [363, 5881, '生活百货', '饮食保健', '综合团餐'],
])('the one in place %i has the code %i', (place, code, ...levels) => {
  const { MCC, Desc } = unionMccList[place - 1]!
  expect([MCC, ...levelsOf(Desc)]).toEqual([code, ...levels])
})
