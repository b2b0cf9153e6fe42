import { expect, test } from 'vitest'
import type { Reply } from '@/platform/request'
import { feedback } from '@/platform/feedback'
import { makePicker } from './picker'

const sku = (id: number, stock: number, ...difference: string[]) => ({
  id,
  stock,
  difference,
  price: '1.00',
  market_price: '2.00',
  thumbnail: '',
})
const goods = {
  spu: [{ name: '颜色', item: [{ name: '红' }, { name: '蓝' }] }],
  sku: [sku(1, 5, '红'), sku(2, 7, '蓝')],
}

const settle = () => new Promise(resolve => setTimeout(resolve))
const silent = () => new Promise<Reply<number>>(() => {})

test('an answer about stock counts for the SKU that it was asked for', async () => {
  const answers: Record<number, (stock: number) => void> = {}
  const picker = makePicker(
    goods,
    id =>
      new Promise(resolve => {
        answers[id] = data => resolve({ code: 1, data, msg: '', status: 200, told: false })
      }),
  )
  picker.selectDefaultSpec()
  picker.skuClick(0, '蓝')
  answers[1]!(3)
  await settle()
  expect([picker.selectshop?.id, picker.stock]).toEqual([2, 7])
  picker.changeNum(6)
  answers[2]!(4)
  await settle()
  expect([picker.stock, picker.selectNum]).toEqual([4, 4])
  picker.skuClick(0, '红')
  expect([picker.stock, picker.selectNum]).toEqual([3, 1])
})

test('the number stays within what is in stock', () => {
  const picker = makePicker(goods, silent)
  picker.selectDefaultSpec()
  picker.changeNum(9)
  expect([picker.selectNum, feedback.toast?.text]).toEqual([5, '数量不能超过库存 5 件'])
  const soldOut = makePicker({ spu: [], sku: [sku(3, 0)] }, silent)
  soldOut.selectDefaultSpec()
  soldOut.changeNum(2)
  expect([soldOut.canCount, soldOut.selectNum]).toEqual([false, 1])
})

test.each([
  ['what the page says', [5, 5, 5], '2.00', '绿'],
  ['the cheapest in stock where that has sold out', [5, 0, 5], '2.00', '蓝'],
  ['as the page says where everything has sold out', [0, 0, 0], '2.00', '绿'],
])('default choice: %s', (_, stocks, price, choice) => {
  const colours = { 红: '3.00', 绿: '2.00', 蓝: '2.50' }
  const skus = Object.entries(colours).map(([name, price], index) => ({
    ...sku(index, stocks[index]!, name),
    price,
  }))
  const spu = [{ name: '颜色', item: Object.keys(colours).map(name => ({ name })) }]
  const picker = makePicker({ spu, sku: skus, price }, silent)
  picker.selectDefaultSpec()
  expect(picker.selectArr).toEqual([choice])
})

test('a value given up leaves the SKU in sight but not for sale', () => {
  const picker = makePicker(goods, silent)
  picker.selectDefaultSpec()
  picker.skuClick(0, '红')
  expect([picker.canCount, picker.selectArr, picker.selectshop?.id]).toEqual([true, [''], 1])
  expect(makePicker({ ...goods, sku: [] }, silent).canCount).toBe(true)
})
