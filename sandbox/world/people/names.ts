import { refuse } from '../../outcome'

/** What whoever answers for the platform is called, and nobody else. */
export const serviceName = '客服小Dov'

/** They turn the line around, and with it what others have written there. */
const turning = /[\u202a-\u202e\u2066-\u2069]/

/** What tells a name from others: no blanks, no signs that nobody sees, no accents. */
const seen = (name: string) =>
  name
    .normalize('NFKC')
    .replace(/[\s\p{Cc}\p{Default_Ignorable_Code_Point}\p{M}\u2800]/gu, '')
    .toLowerCase()

/** Why nobody can be called that, if so. */
function faultOf(name: unknown, what = '用户名') {
  if (typeof name !== 'string' || !seen(name)) return `请填写${what}`
  if (turning.test(name)) return `${what}含有不支持的字符，请修改`
  if (seen(name) === seen(serviceName)) return `该${what}为官方客服所用，请换一个`
}

/** Piles of accents would cover the lines around the name. */
const tidy = (name: string) => name.trim().replace(/(\p{M}{4})\p{M}+/gu, '$1')

/** What somebody has typed as a name, as it is kept. `what` names it to them. */
export function readName(name: string, what?: string) {
  const fault = faultOf(name, what)
  return fault ? refuse(fault) : tidy(name)
}

/** A name that somebody has at another service, as it is kept; nothing where it can't be had here. */
export const nameFrom = (name: string) => (faultOf(name) ? undefined : tidy(name))
