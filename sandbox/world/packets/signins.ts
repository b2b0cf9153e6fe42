import type { World } from '..'
import { refuse } from '../../outcome'
import { dateText, day, now } from '../clock'
import { book, entries } from '../money/ledger'
import type { Person } from '../people/people'

/** What each day in a row brings; the last goes for all after it. */
export const ladder = [20, 20, 25, 25, 30, 30, 50, 50] as const

/** What it costs to make up for a missed day. */
export const fillupPrice = 30

/** The days on which a person has signed in or that they have made up for. */
export const signedDays = (world: World, user: number) =>
  new Set(
    entries(world, user, 'score')
      .filter(({ kind }) => kind === 'signin')
      .map(({ ref }) => ref),
  )

/** Noon of a day in China. */
export const noon = (date: string) => Date.parse(`${date}T12:00:00+08:00`) / 1000

/** Days in a row, up to today or yesterday. */
export function streak(world: World, user: number) {
  const signed = signedDays(world, user)
  const today = now(world)
  let count = 0
  for (let time = signed.has(dateText(today)) ? today : today - day; signed.has(dateText(time)); time -= day)
    count++
  return count
}

export const nextPoints = (world: World, user: number) =>
  ladder[Math.min(streak(world, user), ladder.length - 1)]!

export function signIn(world: World, user: number) {
  const ref = dateText(now(world))
  if (signedDays(world, user).has(ref)) return
  book(world, {
    user,
    account: 'score',
    amount: nextPoints(world, user),
    kind: 'signin',
    title: '每日签到',
    ref,
  })
}

/** The app may write a day with or without leading zeros. */
export function makeUp(world: World, { id: user, jointime }: Person, date = '') {
  const ref = date.replace(/-(\d)(?=-|$)/g, '-0$1')
  const time = noon(ref)
  if (!/^\d{4}-\d\d-\d\d$/.test(ref) || !time || dateText(time) !== ref) refuse('日期不正确')
  if (ref >= dateText(now(world))) refuse('只能补签过去的日期')
  if (ref < dateText(jointime)) refuse('不能补签注册以前的日期')
  if (signedDays(world, user).has(ref)) refuse('这一天已经签到过了')
  book(world, { user, account: 'score', amount: -fillupPrice, kind: 'signin', title: `补签${ref}`, ref })
}
