import { now } from '@/platform/clock'
import { dawn } from '@/platform/today'
import { timeFormat } from './formats'

// Times as people speak of them. Home has none, so they stay out of the first load.

const startOfDay = (time: number) => new Date(time).setHours(0, 0, 0, 0)
const daysAgo = (seconds: number) => Math.round((dawn.value - startOfDay(seconds * 1000)) / 86_400_000)
const thisYear = (seconds: number) => new Date(seconds * 1000).getFullYear() === new Date(now()).getFullYear()

/** When something was posted. */
export function timeToDate(seconds: number) {
  const minutes = Math.floor((now() / 1000 - seconds) / 60)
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
export function untilText(moment: number, then = '', time = Math.floor(now() / 1000)) {
  const span = spanText(moment - time)
  return span && `还剩${span}${then}`
}
