import type { Nothing } from '.'

export interface FindApi {
  /** The tabs of the find page; the first one also carries the address of the bounty game. */
  'GET /corvex/find/find/getInit': {
    send: Nothing
    data: {
      list: { name: string; type: string; link?: string }[]
      live: boolean
      video: boolean
      shop: boolean
    }
  }
}
