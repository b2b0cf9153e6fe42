/*
 * Checks `md5` against a library's digest, with characters of one to three bytes, in texts that
 * reach over several blocks.
 */
import { md5 as known } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { expect, test } from 'vitest'
import { md5 } from './md5'

test('texts of every length have the digest that others compute', () => {
  for (let length = 0; length <= 130; length++) {
    const text = '订单a1&é'.repeat(20).slice(0, length)
    expect(md5(text), text).toBe(bytesToHex(known(utf8ToBytes(text))))
  }
})
