import type { World } from './world'
import { beside } from './world/beside'

/** What a journey wants to go wrong. */
export interface Override {
  /** An API path, or "*" for any. */
  path: string
  /** How many requests it lasts for. */
  times: number
  /** Milliseconds before the answer. */
  delay: number
  /** The server does what it is asked for, and the connection breaks before the answer. */
  breaks: boolean
  status: number | null
  code: number | null
  msg: string
}

export interface Switches {
  overrides: Override[]
  failing: 'no' | 'error' | 'drop'
  /** Answers leave out all that is empty, as some servers do. */
  leavesOut: boolean
  /** Numbers go out as texts and empty records as lists, and background questions of guests are turned away. */
  writesTexts: boolean
  /** Seconds until the server hears of a payment. */
  noticeDelay: number
  /** Pinduoduo wants people to agree first. */
  asksConsent: boolean
  /** In the browsers of WeChat and Alipay, people pay only with an account there that they have named. */
  asksPayer: boolean
}

/** Nothing goes wrong. */
export const allWell = (): Switches => ({
  overrides: [],
  failing: 'no',
  leavesOut: false,
  writesTexts: false,
  noticeDelay: 0,
  asksConsent: false,
  asksPayer: false,
})

export const switchesOf = beside(allWell)

export function nextOverride(world: World, path: string) {
  const { overrides } = switchesOf(world)
  const found = overrides.find(override => override.path === '*' || override.path === path)
  if (found && --found.times <= 0) overrides.splice(overrides.indexOf(found), 1)
  return found
}

/** What is left of an answer without all that is empty: nothing, where there was no more to it. */
export function filled(value: unknown): unknown {
  if (Array.isArray(value)) return value.length ? value.map(item => filled(item) ?? item) : undefined
  if (typeof value !== 'object' || value === null) return value || undefined
  const parts = Object.entries(value).flatMap(([name, part]) => {
    const rest = filled(part)
    return rest === undefined ? [] : [[name, rest]]
  })
  return parts.length ? Object.fromEntries(parts) : undefined
}

/** The same as many servers write it: numbers as texts, and what is empty always as a list. */
export function inTexts(value: unknown): unknown {
  if (typeof value === 'number') return String(value)
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(inTexts)
  const parts = Object.entries(value).map(([name, part]) => [name, inTexts(part)])
  return parts.length ? Object.fromEntries(parts) : []
}
