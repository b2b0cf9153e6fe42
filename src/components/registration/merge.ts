import type { Paper } from '@/api/registration'

/**
 * What belongs together comes from one side: the account with its holder, a city with its province, a person with
 * their card.
 */
const together = [
  /^(card|bank|branch|settle|cert)_|^(mp|open_licence_no)$|^(reg_acct|auth_enturst)_pic/,
  /^((prov|area|district)_id|detail_addr)$/,
  /^reg_((prov|area|district)_id|detail)$/,
  /^legal_/,
  /^(lng|lat)$/,
]
const groupOf = (field: string) =>
  together.find(pattern => pattern.test(field)) ?? field.replace(/_image$/, '')

/** Servers may give numbers as texts. */
const textOf = (value: unknown) => (typeof value === 'object' ? JSON.stringify(value) : String(value ?? ''))

interface Sides {
  /** What stands in the form, and what stood there when it was opened. */
  here: Paper
  before: Paper
  /** What the server has, and what it had when the form took that over last. */
  there: Paper
  known?: Paper
  /** Somebody else has sent it. */
  isOfOthers: boolean
}

/**
 * What the form takes over from the server. What has been typed here stays, but for what the same person has sent from
 * another phone since: that is newer.
 */
export function newsFrom({ here, before, there, known, isOfOthers }: Sides) {
  const fields = Object.keys(there) as (keyof Paper)[]
  const differs = (one: Paper, other: Paper, field: keyof Paper) =>
    fields.some(name => groupOf(name) === groupOf(field) && textOf(one[name]) !== textOf(other[name]))

  const news = fields.filter(field => {
    const isTyped = differs(here, known ?? before, field)
    const isNewer = known && !isOfOthers && differs(there, known, field)
    return differs(here, there, field) && (!isTyped || isNewer)
  })
  return Object.fromEntries(news.map(field => [field, there[field]])) as Partial<Paper>
}
