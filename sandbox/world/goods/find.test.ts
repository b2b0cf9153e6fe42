import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { facetsOf, findGoods } from './find'
import { noteSearch, suggest } from './searches'

const world = seedWorld()
const byPrice = { sort: 'price', order: 'asc' }
const ids = (question: object) => findGoods(world, { ...byPrice, ...question }).map(({ id }) => id)

const earphones = [202, 1]
const [sound] = facetsOf(world, findGoods(world, { ...byPrice, search: '降噪耳机' })).brand!

test.each([
  [{ search: '降噪耳机' }, earphones],
  [{ search: '降噪耳机', order: 'desc' }, [...earphones].reverse()],
  [{ search: '没有这种东西' }, []],
  [{ search: '耳机', filter: { price: '300,280' }, op: { price: 'BETWEEN' } }, [1]],
  [
    { filter: { category_id: 1301, brand_id: sound!.id }, op: { category_id: 'in', brand_id: '=' } },
    [202, 203, 1],
  ],
  [{ filter: { category_attribute: '%100%棉%' }, op: { category_attribute: 'LIKE' } }, [702]],
  [{ filter: { category_attribute: '%一年%,%5.4%' }, op: { category_attribute: 'LIKE' } }, [1]],
  [{ filter: { category_attribute: '%4小时%' }, op: { category_attribute: 'LIKE' } }, []],
  // Prices are those on the cards.
  [{ type: 'groups', filter: { price: '60,65' }, op: { price: 'BETWEEN' } }, [102, 702, 503]],
  [
    { filter: { shop_id: 3, shop_category_id: 33 }, op: { shop_category_id: 'FIND_IN_SET' } },
    [312, 304, 313],
  ],
])('%o finds %o', (question, found) => expect(ids(question)).toEqual(found))

test('a category holds the goods of those below it', () => {
  const found = ids({ filter: { category_id: 13 }, op: { category_id: 'in' } })
  expect(found).toEqual(expect.arrayContaining(earphones))
  expect(found.length).toBeGreaterThan(5)
})

test.each<object>([
  { sort: 'constructor' },
  { filter: { skus: 1 } },
  { filter: { constructor: 1 } },
  { filter: { price: 1 }, op: { price: 'OR 1=1' } },
])('%o is not understood', question =>
  expect(() => ids(question)).toThrow(expect.objectContaining({ msg: '不支持的筛选条件' })),
)

test('what is typed leads to searches, goods and categories', () => {
  const { searchList, categoryList } = suggest(world, '耳')
  expect(searchList.map(({ keywords }) => keywords)).toEqual(['降噪耳机', '降噪蓝牙耳机', '真无线蓝牙耳机'])
  expect(categoryList.map(({ name }) => name)).toEqual(['耳机音响'])
})

test('what somebody has searched for is suggested once several people have', () => {
  const world = seedWorld()
  const suggested = () => suggest(world, '耳语').searchList.length
  for (const user of [1, 1, undefined, undefined]) noteSearch(world, '耳语小屋', user)
  expect(suggested()).toBe(0)
  noteSearch(world, '耳语小屋', 2)
  expect(suggested()).toBe(1)
  // Who searches for the same all day long makes nothing more of it.
  expect(world.searches.at(-1)!.times).toBe(4)
})
