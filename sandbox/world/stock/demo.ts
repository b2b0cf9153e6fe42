/*
 * Supplies the clerk and the shelf goods that a new world starts with, as new objects on each
 * call.
 */
import { hashPassword } from '../people/passwords'
import type { Clerk, ShelfGoods } from './stock'

/** Who can try it. */
export const demoClerk = { store: '10005', number: '1001', password: '123456' }

/** Hashing takes its time. */
let password: string | undefined

/**
 * The hash must come after the spread to replace the plain password. It is computed on the first
 * call and reused for later worlds.
 */
export const seedClerks = (): Clerk[] => [
  { ...demoClerk, password: (password ??= hashPassword(demoClerk.password)), logins: [] },
]

/**
 * Prices are decimal strings; stock is a number.
 */
const shelf: [barcode: string, name: string, price: string, memberPrice: string, stock: number][] = [
  ['6901234500017', '山泉水 550ml', '2.00', '1.80', 144],
  ['6901234500024', '原味薯片 75g', '7.50', '6.90', 38],
  ['6901234500031', '纯牛奶 250ml×12', '59.00', '52.00', 21],
  ['6901234500048', '抽纸 3层×6包', '19.90', '17.90', 56],
]

/**
 * Ids run from 9001 to 9004 by place in the table.
 */
export const seedShelves = (): ShelfGoods[] =>
  shelf.map(([barcode, name, price, memberPrice, stock], index) => ({
    ...{ id: 9001 + index, store: demoClerk.store, barcode, name, price, memberPrice, stock },
  }))
