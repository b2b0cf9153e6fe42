import { expect, test } from 'vitest'
import { pages } from './pages'

test('every page in the table has its file, and every file its page', () => {
  const files = Object.keys(import.meta.glob('./pages/**/*.vue')).map(file => file.slice(2, -4))
  expect(files.sort()).toEqual(Object.keys(pages).sort())
})
