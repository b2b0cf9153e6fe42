import { expect, test, vi } from 'vitest'
import type { World } from '..'
import { Outcome } from '../../outcome'
import { checkAge } from './identity'

vi.mock('../clock', async original => ({
  ...(await original<object>()),
  now: () => Date.parse('2026-03-05T00:30:00+08:00') / 1000,
}))

const buyer = (id_card: string) => () => checkAge({} as World, { name: '林小满', id_card })

test('spirits go to whoever has an ID number and was born 18 years ago', () => {
  for (const number of ['', 'x', '41010520080305001', '410105200803060011', '410105201512310011'])
    expect(buyer(number)).toThrow(Outcome)
  for (const number of ['410105200803050011', '41010519900230001x']) expect(buyer(number)).not.toThrow()
})
