import { expect, test } from 'vitest'
import { bounds, followNetwork } from './rate'

const last = (rate: number, seconds: [waiting: number, spent: number][]) => {
  const follow = followNetwork(rate)
  return seconds.map(([waiting, spent]) => follow(waiting, spent)).at(-1)
}
const times = (count: number, waiting: number, spent: number) =>
  Array.from({ length: count }, (): [number, number] => [waiting, spent])

test.each([
  ['a quick network gets more after a while', 1_000_000, times(10, 0, 100), 1_400_000],
  ['and no more than allowed', 1_400_000, times(50, 0, 100), bounds.most],
  ['one that just keeps up stays', 1_000_000, times(50, 0, 800), 1_000_000],
  ['pieces that queue up cost at once', 1_000_000, times(1, 3, 900), 600_000],
  ['but only once for the same ones', 1_000_000, times(5, 3, 900), 600_000],
  ['a bad one ends at the least', 1_000_000, times(60, 5, 3000), bounds.least],
])('%s', (_, rate, seconds, wanted) => {
  expect(last(rate, seconds)).toBe(wanted)
})
