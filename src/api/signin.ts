import type { Flag, Nothing, Paged } from '.'
import type { UserInfo } from './user'

export interface SigninData {
  /** Signed in today. */
  signin: boolean
  /** How many days in a row. */
  successions: number
  /** What the next one brings. */
  score: number
  /** Today, such as 2024-03-05. */
  date: string
  /** Missed days can be made up for. */
  isfillup: Flag
  fillupscore: number
  /** What each day of a row brings, and every further one. */
  signinscore: Record<'s1' | 's2' | 's3' | 's4' | 's5' | 's6' | 's7' | 'sn', number>
  list: { createtime: number }[]
  user_score: number
}

export interface ScoreLog {
  id: number
  memo: string
  score: number
  createtime: number
}

export interface SigninRank {
  id: number
  days: number
  user: Pick<UserInfo, 'avatar' | 'nickname' | 'score'>
}

export interface SigninApi {
  'GET /corvex/signin/getSignin': { send: Nothing; data: SigninData }
  /** Once a day; a second time changes nothing. */
  'POST /corvex/signin/dosign': { send: Nothing; data: null }
  /** Makes up for a missed day. */
  'GET /corvex/signin/fillup': { send: { date: string }; data: null }
  'POST /corvex/signin/rank': { send: Nothing; data: { ranklist: SigninRank[] } }
  'POST /corvex/user/scoreLog': { send: { page: number }; data: Paged<ScoreLog> }
}
