/*
 * Holds goalOf to its table: each row gives a standing and the goals for a merchant, for an agent
 * at an offline store and for one at an online store.
 */
import { expect, test } from 'vitest'
import { goalOf } from './routes'
import type { Standing } from './verify'

// The first row also fits the later entry for N and F, so it shows that being correctable comes
// first. V and an empty answer fit no entry but the last.
test.each<[string, Standing, own: string, offline: string, online: string]>([
  ['refused, to be corrected', { audit_status: 'N', is_edit: 1 }, 'correct', 'correct', 'correct'],
  ['refused', { audit_status: 'F', is_edit: 0 }, 'waits', 'waits', 'waits'],
  ['looked at', { audit_status: 'A', is_edit: 0 }, 'result', 'result', 'result'],
  ['approved', { audit_status: 'Y', is_edit: 0 }, 'console', 'opens', 'console'],
  ['refused by the bank', { audit_status: 'V', is_edit: 1 }, 'console', 'nothing', 'console'],
  ['none', null, 'form', 'form', 'form'],
  ['an answer without one', {}, 'console', 'nothing', 'console'],
])('%s', (_, verify, ...goals) =>
  expect((['own', 'offline', 'online'] as const).map(who => goalOf(verify, who))).toEqual(goals),
)
