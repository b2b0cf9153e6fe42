/** A live room. */
export interface Live {
  id: number
  /** 1 on air, 2 recorded, 5 announced. */
  state: number
}

export interface LiveApi {
  'GET /corvex.live/index': { send: { page: number }; data: Live[] }
}
