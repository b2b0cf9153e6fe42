import { expect, test } from 'vitest'
import { firstChoice, openValues, skuOf, toggle } from './sku'

/** "红/S" is a SKU of two rows. */
const skus = (...combinations: string[]) =>
  combinations.map((text, index) => ({ id: index + 1, difference: text.split('/').filter(Boolean) }))
const rows = (...values: string[]) =>
  values.map(row => ({ name: '', item: row.split(' ').map(name => ({ name })) }))

const shirts = skus('红/S', '红/M', '蓝/S')

test.each([
  ['nothing chosen', shirts, ['', ''], ['红 蓝', 'S M']],
  ['one row chosen: its own values stay open', shirts, ['蓝', ''], ['红 蓝', 'S']],
  ['all chosen: what each row could change to', shirts, ['蓝', 'S'], ['红 蓝', 'S']],
  ['all chosen, more to change to', shirts, ['红', 'S'], ['红 蓝', 'S M']],
  ['no SKU at all', [], ['', ''], ['', '']],
  ['values with separators', skus('a,b/c', 'a/b,c'), ['a,b', ''], ['a,b a', 'c']],
])('open values: %s', (_, skus, choice, open) => {
  expect(openValues(skus, choice).map(values => [...values].join(' '))).toEqual(open)
})

test.each([
  ['the first of each row', rows('红 蓝', 'S M'), shirts, ['红', 'S']],
  ['a first value that no SKU has', rows('绿 蓝', 'M S'), shirts, ['蓝', 'S']],
  ['no SKU', rows('红', 'S'), [], ['', '']],
  ['no rows', [], skus(''), []],
])('default choice: %s', (_, rows, skus, choice) => {
  expect(firstChoice(rows, skus)).toEqual(choice)
})

test.each([
  ['complete', shirts, ['蓝', 'S'], 3],
  ['incomplete', shirts, ['蓝', ''], undefined],
  ['two SKUs alike: the first', skus('红/S', '红/S'), ['红', 'S'], 1],
  ['goods without rows', skus(''), [], 1],
])('SKU of a choice: %s', (_, skus, choice, id) => {
  expect(skuOf(skus, choice)?.id).toBe(id)
})

test('a second tap gives a value up', () => {
  expect(toggle(['红', ''], 1, 'S')).toEqual(['红', 'S'])
  expect(toggle(['红', 'S'], 0, '红')).toEqual(['', 'S'])
})

test('five rows and 2,000 SKUs answer a tap within 5 ms', () => {
  const sizes = [10, 5, 5, 4, 2]
  const many = Array.from({ length: 2000 }, (_, index) => {
    let rest = index
    const difference = sizes.map(size => {
      const value = `${rest % size}`
      rest = Math.floor(rest / size)
      return value
    })
    return { difference }
  })
  const times = Array.from({ length: 20 }, (_, tap) => {
    const start = performance.now()
    const choice = toggle(['1', '2', '3', '', ''], tap % 5, '0')
    openValues(many, choice)
    skuOf(many, choice)
    return performance.now() - start
  })
  // A busy machine interrupts most of them.
  expect(Math.min(...times)).toBeLessThan(5)
})
