import { expect, test } from 'vitest'
import { bounds, followNetwork, type Sent } from './bitrate'

const last = (rate: number, seconds: Sent[]) => {
  const follow = followNetwork(rate)
  return seconds.map(second => follow(second)).at(-1)
}
const times = (count: number, waiting: number, spent: number, size = 100_000) =>
  Array.from({ length: count }, () => ({ waiting, spent, size }))

test.each([
  ['a quick network gets more after a while', 1_000_000, times(10, 0, 100), 1_400_000],
  ['and no more than allowed', 1_400_000, times(50, 0, 100), bounds.most],
  ['one that just keeps up stays', 1_000_000, times(50, 0, 800), 1_000_000],
  ['seconds that queue up cost at once', 1_000_000, times(1, 3, 700), 600_000],
  ['but only once for the same ones', 1_000_000, times(4, 3, 700), 600_000],
  ['a slow one gets what it carries', 1_500_000, times(1, 3, 1600), 300_000],
  ['a bad one ends at the least', 1_000_000, times(60, 5, 3000), bounds.least],
])('%s', (_, rate, seconds, wanted) => {
  expect(last(rate, seconds)).toBe(wanted)
})
