import { expect, test } from 'vitest'
import { isSame } from './package'

test.each([
  ['1.2', '1.2.0', true],
  [233, '233', true],
  ['1.2', '1.2.1', false],
  [233, 234, false],
  [undefined, 0, true],
])('version %s and %s', (one, other, same) => expect(isSame(one, other)).toBe(same))
