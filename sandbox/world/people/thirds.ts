import { randomUUID } from 'node:crypto'
import type { World } from '..'
import type { Profile, Proof } from '../../../src/api/login'
import { refuse } from '../../outcome'
import { beside } from '../beside'
import type { Service } from './people'

/** A person as another service knows them. */
interface Account extends Profile {
  openid: string
  /** Follows the official account; others may not come in by the short way. */
  follows: boolean
}

const people: Omit<Account, 'openid'>[] = [
  { nickName: '林小满', avatarUrl: '/demo/face/woman-light.svg', gender: 0, follows: true },
  { nickName: '山间小禾', avatarUrl: '/demo/face/student-light.svg', gender: 0, follows: true },
  { nickName: '路过的阿泽', avatarUrl: '/demo/face/man-curly-hair-light.svg', gender: 1, follows: false },
]

/** Who may come in with a token that was given out. */
const granted = beside(() => new Map<string, Account>())

export function grant(world: World, account: Account) {
  const token = randomUUID()
  granted(world).set(token, account)
  return token
}

export const accountOf = (world: World, token: string) =>
  granted(world).get(token) ?? refuse('授权已失效，请重新登录')

export const useUp = (world: World, token: string) => granted(world).delete(token)

/** What a phone gets from a login service, for each account that a person might have there. */
export const accountsAt = (world: World, service: string): (Proof & Profile)[] =>
  people.map((person, index) => {
    const account = { ...person, openid: `${service}-${index + 1}` }
    const { nickName, avatarUrl, gender, openid } = account
    const access_token = grant(world, account)
    return { nickName, avatarUrl, gender, openid, access_token, expires_in: 7200, refresh_token: '' }
  })

/** The service behind a platform name such as "app_weixin". */
export const serviceOf = (platform = '') => platform.replace(/^(app|mp|h5)_/, '') as Service
