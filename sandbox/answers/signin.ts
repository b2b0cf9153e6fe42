/*
 * Answers for daily sign-in: the calendar, signing today, making up a missed day, the ranking and
 * the log of points. Signed days come from the sign-ins and points from the ledger under 'score',
 * so the two are read separately. The ranking leaves out people with no signed day, sorts by days
 * and then by points, and keeps the first 50.
 */
import type { SigninApi } from '../../src/api/signin'
import { type Answers, pagedAs } from '../question'
import { dateText, now } from '../world/clock'
import { balance, entries } from '../world/money/ledger'
import {
  fillupPrice,
  ladder,
  makeUp,
  nextPoints,
  noon,
  signedDays,
  signIn,
  streak,
} from '../world/packets/signins'

/**
 * Taken by position: the first seven rungs become s1 to s7 and the eighth sn, so the order of
 * ladder matters.
 */
const [s1, s2, s3, s4, s5, s6, s7, sn] = ladder

export const signinAnswers: Answers<SigninApi> = {
  'GET /corvex/signin/getSignin': ({ world, me }) => {
    const { id } = me()
    // Today by the world's clock, in the same text form as the signed days, or has would not find
    // it.
    const date = dateText(now(world))
    const signed = signedDays(world, id)
    // Here score is what the next sign-in brings, while user_score is what the person has now.
    return {
      signin: signed.has(date),
      successions: streak(world, id),
      score: nextPoints(world, id),
      date,
      isfillup: 1,
      fillupscore: fillupPrice,
      signinscore: { s1, s2, s3, s4, s5, s6, s7, sn },
      list: [...signed].map(date => ({ createtime: noon(date) })),
      user_score: Number(balance(world, id, 'score')),
    }
  },

  'POST /corvex/signin/dosign': ({ world, me }) => signIn(world, me().id),
  'GET /corvex/signin/fillup': ({ world, me, send }) => makeUp(world, me(), send.date),

  'POST /corvex/signin/rank': ({ world }) => ({
    ranklist: world.people
      .map(({ id, avatar, nickname }) => ({
        id,
        days: signedDays(world, id).size,
        user: { avatar, nickname, score: Number(balance(world, id, 'score')) },
      }))
      .filter(({ days }) => days)
      .sort((a, b) => b.days - a.days || b.user.score - a.user.score)
      .slice(0, 50),
  }),

  'POST /corvex/user/scoreLog': ({ world, send, me }) =>
    pagedAs(
      entries(world, me().id, 'score').toReversed(),
      send.page,
      ({ id, title, amount, createtime }) => ({ id, memo: title, score: Number(amount), createtime }),
    ),
}
