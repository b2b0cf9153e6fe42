import type { World } from '..'
import { refuse } from '../../outcome'
import { personById, service } from './people'

/** They turn the line around, and with it what others have written there. */
const turning = /[\u202a-\u202e\u2066-\u2069]/

/** What tells a name from others: no blanks, no signs that nobody sees, no accents. */
const seen = (name: string) =>
  name
    .normalize('NFKC')
    .replace(/[\s\p{Cc}\p{Default_Ignorable_Code_Point}\p{M}\u2800]/gu, '')
    .toLowerCase()

/** Why nobody can be called that, if so. */
function faultOf(world: World, name: unknown) {
  if (typeof name !== 'string' || !seen(name)) return '请填写用户名'
  if (turning.test(name)) return '用户名含有不支持的字符，请修改'
  if (seen(name) === seen(personById(world, service)!.nickname)) return '该用户名为官方客服所用，请换一个'
}

/** Piles of accents would cover the lines around the name. */
const tidy = (name: string) => name.trim().replace(/(\p{M}{4})\p{M}+/gu, '$1')

/** A name that somebody has typed, as it is kept. */
export function readName(world: World, name: string) {
  const fault = faultOf(world, name)
  return fault ? refuse(fault) : tidy(name)
}

/** The same of one that another service knows; nothing where it can't be had here. */
export const nameFrom = (world: World, name: string) => (faultOf(world, name) ? undefined : tidy(name))
