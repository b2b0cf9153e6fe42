import { expect, test } from 'vitest'
import { banks, banksObj, cLimitList, suportBanks } from './banks'

const codes = (rows: { issuer_id: string }[]) => rows.map(({ issuer_id }) => issuer_id)
const limitOf = (list: typeof banks, code: string) => {
  const bank = list.find(({ issuer_id }) => issuer_id === code)
  return bank && [Number(bank.per_trans), Number(bank.per_day)]
}

test('each bank stands once in its list, in the order of the codes but for the latecomers', () => {
  expect([banks, cLimitList, suportBanks].map(list => list.length)).toEqual([153, 114, 92])
  for (const list of [banks, cLimitList, suportBanks]) {
    expect(new Set(codes(list)).size).toBe(list.length)
    expect(codes(list).filter(code => !/^\d{8}$/.test(code))).toEqual([])
  }
  const inOrder = (list: string[]) => expect(list).toEqual([...list].sort())
  inOrder(codes(banks))
  inOrder(codes(cLimitList).filter(code => code !== '03134402'))
  inOrder(codes(suportBanks).slice(0, 75))
  expect(codes(cLimitList).indexOf('03134402')).toBe(codes(cLimitList).indexOf('03100000') + 1)
  expect(suportBanks.slice(74, 76).map(({ bank_name }) => bank_name)).toEqual(['江西银行', '江苏银行'])
})

test('the limits that are known are right, and none of a payment is above that of the day', () => {
  const known: Record<string, [first?: number[], second?: number[]]> = {
    '01020000': [
      [10000, 50000],
      [20000, 50000],
    ],
    '01030000': [
      [5000, 5000],
      [30000, 30000],
    ],
    '03080000': [
      [5000, 5000],
      [50000, 50000],
    ],
    '03134402': [
      [50000, 50000],
      [100000, 100000],
    ],
    '03135301': [
      [30000, 50000],
      [19999, 50000],
    ],
    '04030000': [[10000, 20000]],
    '07813501': [[100000, 100000]],
    '31316100': [
      [20000, 20000],
      [2000, 5000],
    ],
    '31320000': [
      [50000, 50000],
      [40000, 40000],
    ],
    '31458100': [
      [50000, 50000],
      [300, 1000],
    ],
    '88005080': [
      [20000, 50000],
      [50000, 50000],
    ],
  }
  for (const [code, [first, second]] of Object.entries(known))
    expect([code, limitOf(banks, code), limitOf(cLimitList, code)]).toEqual([code, first, second])
  const wrong = [...banks, ...cLimitList].filter(bank => Number(bank.per_trans) > Number(bank.per_day))
  expect(wrong).toEqual([])
  const both = codes(cLimitList).filter(code => limitOf(banks, code))
  const same = both.filter(code => `${limitOf(banks, code)}` === `${limitOf(cLimitList, code)}`)
  expect([both.length, same.length]).toEqual([107, 30])
})

test('short names go by codes of their own', () => {
  expect(Object.keys(banksObj)).toHaveLength(264)
  expect(Object.values(banksObj).filter(({ icon }) => icon)).toHaveLength(174)
  expect(banksObj['03320000']!.name).toBe('永亨银行')
  expect(banksObj['01020000']).toEqual({
    icon: '/opps_site/portal_site/hf-ui/img/bankIcons/ICBC.png',
    name: '工商银行',
  })
  expect([banksObj['03130011'], banksObj.default!.name]).toEqual([undefined, '未知银行'])
})
