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

const startOfDay = (time: number) => new Date(time).setHours(0, 0, 0, 0)
const daysAgo = (seconds: number) =>
  Math.round((startOfDay(Date.now()) - startOfDay(seconds * 1000)) / 86_400_000)
const thisYear = (seconds: number) => new Date(seconds * 1000).getFullYear() === new Date().getFullYear()

/** When something was posted. */
export function timeToDate(seconds: number) {
  const minutes = Math.floor((Date.now() / 1000 - seconds) / 60)
  if (minutes < 1) return '刚刚'
  if (minutes < 60) return `${minutes}分钟前`
  const days = daysAgo(seconds)
  if (days === 0) return `${Math.floor(minutes / 60)}小时前`
  if (days === 1) return '昨天'
  return timeFormat(seconds, thisYear(seconds) ? 'mm-dd' : 'yyyy-mm-dd')
}

/** When a message was sent. */
export function timeToChat(seconds: number) {
  const days = daysAgo(seconds)
  if (days === 0) return timeFormat(seconds, 'hh:MM')
  if (days === 1) return timeFormat(seconds, '昨天 hh:MM')
  return timeFormat(seconds, thisYear(seconds) ? 'mm-dd hh:MM' : 'yyyy-mm-dd')
}

/** A length of time in days, hours and minutes. Nothing below a minute. */
function spanText(seconds: number) {
  const [days, hours, minutes] = [
    Math.floor(seconds / 86_400),
    Math.floor((seconds % 86_400) / 3600),
    Math.floor((seconds % 3600) / 60),
  ]
  if (days > 0) return `${days}天${hours}小时${minutes}分`
  if (hours > 0) return `${hours}小时${minutes}分`
  return minutes > 0 ? `${minutes}分` : ''
}

/** How long it is until a moment, and what comes then: "还剩2天3小时4分自动确认收货". Nothing in the last minute. */
export function untilText(moment: number, then = '', now = Math.floor(Date.now() / 1000)) {
  const span = spanText(moment - now)
  return span && `还剩${span}${then}`
}

/** A count that fits a badge ("hundred") or a profile ("thousand"). */
export function toFormat(count: number | string | undefined, scale: 'hundred' | 'thousand') {
  if (count === undefined) return known(count) as string
  const number = Number(count)
  if (scale === 'hundred') return number < 100 ? String(number) : '99+'
  if (number < 1000) return String(number)
  const [unit, name] = number < 10_000 ? [1000, '千'] : [10_000, '万']
  return `${Math.floor((number / unit) * 10) / 10}${name}`
}

/** A size in bytes, readable; without its unit when `unit` is false. */
export function conver(bytes: number, unit = true) {
  const units = ['B', 'KB', 'MB', 'GB']
  const step = Math.min(3, Math.floor(Math.log(Math.max(1, bytes)) / Math.log(1024)))
  const number = Number((bytes / 1024 ** step).toFixed(step ? 1 : 0))
  return unit ? `${number}${units[step]}` : String(number)
}

export const guid = (length = 32) =>
  Array.from(crypto.getRandomValues(new Uint8Array(length)), byte => (byte % 36).toString(36)).join('')
