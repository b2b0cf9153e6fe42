import type { Nothing } from '.'

export interface SearchApi {
  /** What many people search for. */
  'GET /corvex/common/searchList': { send: Nothing; data: { id: number; keywords: string; flag: string }[] }
  /** What somebody may be about to type. */
  'GET /corvex/common/search': {
    send: { search: string }
    data: { categoryList: { id: number; name: string }[]; searchList: { keywords: string }[] }
  }
  /** Tells that somebody has searched for it. */
  'GET /corvex/common/setSearch': { send: { keywords: string }; data: null }
}
