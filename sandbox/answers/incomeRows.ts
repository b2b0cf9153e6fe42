import Big from 'big.js'
import type { IncomeOrder, Sums } from '../../src/api/packets'
import type { World } from '../world'
import { isToday, timeText } from '../world/clock'
import { sumOf } from '../world/money/sums'
import type { Income } from '../world/packets/incomes'

/** Today's sum, and that of all times. */
export const sums = (world: World, rows: { amount: string; createtime: number }[]): Sums => ({
  today: sumOf(rows.filter(isToday(world))).toFixed(2),
  total: sumOf(rows).toFixed(2),
})

const states = { new: 0, running: 1, over: 2 }

/** An order that has earned something, and how far that was paid out. Friends don't see all of its number. */
export const incomeRow = (income: Income, numberOf: (number: string) => string): IncomeOrder => ({
  id: income.id,
  ordersn: numberOf(income.number),
  shop: { shopname: income.shopname },
  money: income.price,
  back_green_points: Big(income.amount).toFixed(2),
  redpacket: Big(income.amount).toFixed(2),
  status: states[income.state],
  createtime: timeText(income.createtime),
})
