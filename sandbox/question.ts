import type { Data, Endpoint, Paged, Send } from '../src/api'
import type { Outcome } from './outcome'
import type { World } from './world'
import type { Merchant } from './world/merchants/merchants'
import type { Person } from './world/people/people'

/** A query carries texts, whatever was put into it. */
type Texts<T> = { [Name in keyof T]: T[Name] extends string | undefined ? T[Name] : string }

export interface Question<K extends Endpoint = Endpoint> {
  world: World
  send: K extends `GET ${string}` ? Texts<Send<K>> : Send<K>
  token: string
  /** Where this server is reached, for whole addresses. */
  origin: string
  /** The network address that the question comes from. Several phones may share it. */
  network: string
  /** Whose browser the app runs in, if it is one of these. */
  browser?: 'weixin' | 'alipay'
  /** Who asks, if anybody has signed in. */
  visitor?: Person
  /** Who asks. Without a login the question ends here with HTTP 401. */
  me: () => Person
  /** The merchant of whom the asker is the owner. Everybody else is refused. */
  myShop: () => Merchant
  /**
   * Refuses what the same person has just sent in the same words. Ask it after the checks, right before something
   * is made, so that a corrected or refused form can be sent again at once.
   */
  once: () => void
}

/**
 * What the world answers to a family of endpoints: the payload, or an `Outcome`. An answer runs in one go, so check
 * first and change the world afterwards, and nothing is ever half done.
 */
export type Answers<Family> = {
  [K in keyof Family & Endpoint]: (
    question: Question<K>,
  ) => Data<K> | Outcome<unknown> | (null extends Data<K> ? void : never)
}

/** A number out of a query. */
export const number = (text: string | number | undefined, otherwise = 0) => {
  const value = Number(text || NaN)
  return Number.isFinite(value) ? value : otherwise
}

/** The page of a list that a query asks for. */
export function paged<T>(rows: T[], page: string | number | undefined, size = 10): Paged<T> {
  const current = Math.max(1, number(page, 1))
  return {
    data: rows.slice((current - 1) * size, current * size),
    total: rows.length,
    current_page: current,
    last_page: Math.max(1, Math.ceil(rows.length / size)),
    per_page: size,
  }
}

/** The page of a list that a query asks for, with each row as the app gets it. */
export function pagedAs<T, U>(
  rows: T[],
  page: string | number | undefined,
  show: (row: T) => U,
  size?: number,
) {
  const { data, ...pages } = paged(rows, page, size)
  return { ...pages, data: data.map(row => show(row)) }
}
