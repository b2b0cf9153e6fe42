/*
 * Checks the helpers that turn raw values into what is shown or sent: sums, amounts, counts,
 * sizes, times, Base64 and picture addresses. Most tests are tables whose results are worked out
 * while the table is built, so a helper that throws there stops the whole file from loading rather
 * than failing one row. The picture tests lean on the configured storage address, which has to end
 * in `/cdn`.
 */
import Big from 'big.js'
import { expect, test } from 'vitest'
import { decode, encode } from './base64'
import { known, money, toCents } from './money'
import { bcadd, bcdiv, bcmul, bcsub, getRedPercent, multiplyAndTrimDecimals } from './sums'
import { ownPicture } from './ownPicture'
import { backdrop, oss } from './pictures'
import { conver, timeFormat, toFormat } from './formats'

test.each([
  [bcadd('0.1', 0.2), '0.3'],
  [bcsub('2', 1), '1'],
  [bcmul('19.99', 3), '59.97'],
  [bcdiv(8.5, 10), '0.85'],
  [bcadd('', '5.50'), '5.5'],
  [bcadd(null as unknown as string, '5.50'), '5.5'],
  [money('5.505'), '5.51'],
  [getRedPercent(3), '15'],
  [multiplyAndTrimDecimals('1.999', 5), '9.99'],
])('money stays exact: %s', (result, expected) => expect(result).toBe(expected))

test('amounts are rounded as decimals, not as the numbers of a computer', () => {
  for (const whole of ['0', '-7', '99', '123456789012345678'])
    for (const part of ['', '.5', '.005', '.995', '.9949999999999999999'])
      for (const decimals of [0, 2])
        expect(money(whole + part, decimals)).toBe(new Big(whole + part).toFixed(decimals, Big.roundHalfUp))
  // `1e-7` doesn't fit the pattern of plain digits and goes through `toFixed`. 1.005 is rounded
  // from its text: 100 cents are kept and the next digit, 5, lifts them to 101.
  expect([money(''), money(1e-7), money(1.005), toCents('2.999')]).toEqual(['0.00', '0.00', '1.01', '2.99'])
})

// 12,345 is 1.2345 units of 10,000, cut down to 1.2. The date is built in local time, as
// `timeFormat` reads it, so the row holds in any time zone.
test.each([
  [known(undefined), '--'],
  [known(''), 0],
  [toFormat(5, 'hundred'), '5'],
  [toFormat(100, 'hundred'), '99+'],
  [toFormat(undefined, 'hundred'), '--'],
  [toFormat(999, 'thousand'), '999'],
  [toFormat(12_345, 'thousand'), '1.2万'],
  [conver(1_572_864), '1.5MB'],
  [conver(1_572_864, false), '1.5'],
  [timeFormat(new Date(2024, 2, 5, 8, 5, 9).getTime() / 1000, 'yyyy-mm-dd hh:MM:ss'), '2024-03-05 08:05:09'],
])('texts: %s', (result, expected) => expect(result).toBe(expected))

// `btoa` refuses characters above 255, hence the bytes in between; they have to be joined with
// nothing, as a list turned into text would bring commas.
test('base64 brings any text back, without a comma on the way', () => {
  const text = '曜石黑, 256G 🎧'
  expect(encode(text)).not.toContain(',')
  expect(decode(encode(text))).toBe(text)
})

test('pictures come from the storage unless they have a whole address', () => {
  expect(oss('https://a.cn/b.png', 100)).toBe('https://a.cn/b.png')
  expect(oss('//a.cn/b.png', 100)).toBe('//a.cn/b.png')
  expect(oss('data:image/gif;base64,AA', 100)).toBe('data:image/gif;base64,AA')
  expect(oss('/a/b.png', 100, 0, 1)).toMatch(/\/cdn\/a\/b\.png\?w=100$/)
  expect(oss('javascript:alert(1)')).toMatch(/^http/)
})

// The quote, the backslash and the line break could end the quoted address, so they are encoded.
// Brackets and commas may stay, since they mean nothing inside the quotes.
test('a ground shows one picture, whatever its address says', () => {
  const address = 'https://a.cn/"), url("https://evil.example/\\\n.png'
  expect(backdrop(address)).toBe('url("https://a.cn/%22),%20url(%22https://evil.example/%5C%0A.png")')
  expect(backdrop(undefined)).toBe('none')
})

// The list with one path is refused by its type, although it would read as an accepted path once
// turned into text.
test.each([
  ['/upload/a.png', true],
  [`${location.origin}/cdn/upload/a.png`, true],
  [`//${location.host}/cdn/upload/a.png`, true],
  ['https://evil.example/a.png', false],
  ['//evil.example/a.png', false],
  ['https:evil.example/a.png', false],
  [`${location.origin}.evil.example/cdn/a.png`, false],
  ['data:image/png;base64,AA', false],
  ['https://[', false],
  [['/upload/a.png'], false],
  ['', false],
])('of the picture %j that a link names it is %s that it lies on our servers', (path, isOurs) =>
  expect(ownPicture(path)).toBe(isOurs ? path : undefined),
)
