/*
 * Answers bank searches from the app's issuer list and invents branches for each bank by crossing
 * places with streets. Branches are made anew on each call, but always with the same ids and
 * codes.
 */
import type { Bank } from '../../../src/api/registration'
import { banks as issuers } from '../../../src/static/js/banks'
import { fits } from '../fits'

const banks: Bank[] = issuers.map(({ issuer_id, bank_name }, index) => ({
  id: index + 1,
  name: bank_name,
  code: issuer_id,
}))

const places = ['郑州', '洛阳', '北京', '上海', '广州', '深圳', '杭州', '成都', '武汉', '西安']
const streets = ['', '花园路', '人民路', '高新区']

/**
 * The third bank's branch at row 2, column 1 gets id 3 × 100 + 20 + 1 = 321. More than ten places
 * or streets would make ids collide.
 */
const branchesOf = ({ id, name, code }: Bank): Bank[] =>
  places.flatMap((place, row) =>
    streets.map((street, column) => ({
      id: id * 100 + row * 10 + column,
      name: `${name}${place}${street}${street ? '支行' : '分行'}`,
      code: `${code}${row}${column}`,
      parent: { code },
    })),
  )

/** Banks whose name has this in it, or branches of one of them. */
export function findBanks(keyword: string, bank: number) {
  // Bank 0 searches the banks themselves; an unknown id finds nothing.
  const found = banks.find(({ id }) => id === bank)
  return (bank ? (found ? branchesOf(found) : []) : banks).filter(({ name }) => fits(keyword, name))
}

export const branchName = (code = '') => {
  const bank = banks.find(bank => code.startsWith(bank.code))
  return (bank && branchesOf(bank).find(branch => branch.code === code)?.name) ?? ''
}
