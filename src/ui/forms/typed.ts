// What people mean by what they type and paste into a field of digits.
import { isMobile } from './rules'

/**
 * Without blanks, and without the signs that nobody sees: numbers from the contacts and from chats bring them along. Chinese
 * keyboards write digits and signs as wide as their own.
 */
export const compact = (text: string) =>
  text
    .replace(/[\s\p{Cc}\p{Cf}]/gu, '')
    .replace(/[！-～]/g, wide => String.fromCharCode(wide.charCodeAt(0) - 0xfee0))

export const digitsOf = (text: string) => compact(text).replace(/\D/g, '')

/** "+86 138-0000-0001" is a mobile number, too. None begins with 86. */
export const mobileIn = (text: string) => digitsOf(text).replace(/^(00)?86(?=1)/, '')

/** Who has an account is known by a mobile number or by a name, which stays as it is. */
export function accountIn(text: string) {
  const mobile = mobileIn(text)
  return isMobile(mobile) && /^\+?[\d\p{Pd}]+$/u.test(compact(text)) ? mobile : text
}

/** People copy "ID：800004" from a chat. */
export const idIn = (text: string) => compact(text).replace(/^.*ID号?:?(\d+).*$/i, '$1')

/** The code in a whole text message, else the digits that there are. */
export const codeIn = (text: string) => text.match(/(?:^|\D)(\d{6})(?!\d)/)?.[1] ?? digitsOf(text)

/**
 * An amount of money as it may be typed, with no more than its cents; none where it isn't clear which one is meant. Commas
 * before every three digits group them, any other comma is a decimal point.
 */
export function amountIn(text: string) {
  const written = compact(text)
    .replace(/[。｡]/g, '.')
    .replace(/^\+?[¥￥]?|元$/g, '')
  const isGrouped = /^[1-9]\d{0,2}(,\d{3})+(\.|$)/.test(written)
  const amount = isGrouped ? written.replaceAll(',', '') : written.replace(',', '.')
  return /^\d*\.?\d{0,2}$/.test(amount) ? amount : undefined
}

/** A whole number of things. */
export function countIn(text: string) {
  const count = amountIn(text)
  return count?.includes('.') ? undefined : count
}

/** Is this what somebody has left of a text by deleting? */
function isRest(text: string, before: string) {
  let at = 0
  while (at < text.length && text[at] === before[at]) at++
  return text.length < before.length && before.endsWith(text.slice(at))
}

export interface Fit {
  /** What is meant by a text. None where that isn't clear. */ read: (text: string) => string | undefined
  most?: number
  /** Too much of it is something else, and no part of it counts. */ whole?: boolean
}

/**
 * What a field holds after something was typed or pasted into `before`, with so many signs `behind` the caret. What is
 * deleted is always gone; the limit counts what is left once all has been read.
 */
export function fitted(text: string, before: string, { read, most = Infinity, whole }: Fit, behind = 0) {
  if (isRest(text, before)) return text
  const meant = read(text)
  if (meant === undefined) return before
  if (meant.length <= most) return meant
  if (whole) return before
  // What stood behind the caret stays, as in any field that is full.
  const kept = Math.min(most, behind)
  return meant.slice(0, most - kept) + meant.slice(meant.length - kept)
}
