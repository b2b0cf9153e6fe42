import { known } from './money'

const two = (number: number) => String(number).padStart(2, '0')

/** Unix seconds in a pattern of yyyy, mm, dd, hh, MM and ss, in the phone's time. */
export function timeFormat(seconds: number, pattern = 'yyyy-mm-dd hh:MM') {
  const date = new Date(seconds * 1000)
  const parts: Record<string, string> = {
    yyyy: String(date.getFullYear()),
    mm: two(date.getMonth() + 1),
    dd: two(date.getDate()),
    hh: two(date.getHours()),
    MM: two(date.getMinutes()),
    ss: two(date.getSeconds()),
  }
  return pattern.replace(/yyyy|mm|dd|hh|MM|ss/g, part => parts[part]!)
}

/** To the second, as records have it. */
export const exactTime = (seconds: number) => timeFormat(seconds, 'yyyy-mm-dd hh:MM:ss')

/** A count that fits a badge ("hundred") or a profile ("thousand"). */
export function toFormat(count: number | string | undefined, scale: 'hundred' | 'thousand') {
  if (count === undefined) return known(count) as string
  const number = Number(count)
  if (scale === 'hundred') return number < 100 ? String(number) : '99+'
  if (number < 1000) return String(number)
  const [unit, name] = number < 10_000 ? [1000, '千'] : [10_000, '万']
  return `${Math.floor((number / unit) * 10) / 10}${name}`
}

/** A size in bytes, readable; without its unit when `unit` is false, which nothing asks for so far. */
export function conver(bytes: number, unit = true) {
  const units = ['B', 'KB', 'MB', 'GB']
  const step = Math.min(3, Math.floor(Math.log(Math.max(1, bytes)) / Math.log(1024)))
  const number = Number((bytes / 1024 ** step).toFixed(step ? 1 : 0))
  return unit ? `${number}${units[step]}` : String(number)
}

export const guid = (length = 32) =>
  Array.from(crypto.getRandomValues(new Uint8Array(length)), byte => (byte % 36).toString(36)).join('')
