import { beforeEach, expect, test, vi } from 'vitest'
import { useLines } from './messages'

beforeEach(() => void vi.useFakeTimers())

/** Who says what, and how many ms after the line before. */
const heard = (...said: [id: number, text: string, after?: number, type?: string][]) => {
  const { lines, hear } = useLines()
  for (const [id, text, after = 0, type = 'msg'] of said) {
    vi.advanceTimersByTime(after)
    hear({ form: { id, nickname: '' }, message: { type, text } })
  }
  vi.runAllTimers()
  return lines.value.map(({ form, text }) => `${form.id}${text}`)
}

test('what the same person says twice within a second shows once', () => {
  expect(heard([1, 'a'], [1, 'a', 400])).toEqual(['1a'])
  expect(heard([1, 'a'], [1, 'a', 800], [1, 'a', 800])).toEqual(['1a', '1a'])
  expect(heard([1, 'a'], [1, 'b'], [1, 'a'], [2, 'a'])).toEqual(['1a', '1b', '1a', '2a'])
  expect(heard([1, 'a'], [1, '', 0, 'like'], [1, 'a', 100], [1, 'b', 0, 'other'])).toEqual(['1a'])
})
