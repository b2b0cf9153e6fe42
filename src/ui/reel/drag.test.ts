import { expect, test } from 'vitest'
import { heldAt, stepOf } from './drag'

test.each([
  ['a slow drag past the middle', { shift: -420, drag: -420, speed: 0 }, 1],
  ['one that ends before it', { shift: -380, drag: -380, speed: -0.1 }, 0],
  ['a short flick', { shift: -30, drag: -30, speed: -0.8 }, 1],
  ['a flick down', { shift: 60, drag: 60, speed: 1 }, -1],
  ['a drag that is taken back', { shift: -500, drag: -500, speed: 0.9 }, 0],
  ['a second flick while the strip is still on its way', { shift: 400, drag: -90, speed: -1.5 }, 1],
  ['a touch that only stops it halfway', { shift: 500, drag: 0, speed: 0 }, -1],
])('%s', (_, drag, step) => {
  expect(Math.abs(stepOf(drag, 800)) && stepOf(drag, 800)).toBe(step)
})

test('a step fills one place anew, and the others keep what they hold', () => {
  const heldFrom = (current: number) => [0, 1, 2, 3, 4].map(place => heldAt(place, current))
  expect(heldFrom(0)).toEqual([0, 1, 2, -2, -1])
  expect(heldFrom(1)).toEqual([0, 1, 2, 3, -1])
  expect(heldFrom(7)).toEqual([5, 6, 7, 8, 9])
  expect(heldFrom(8)).toEqual([10, 6, 7, 8, 9])
})
