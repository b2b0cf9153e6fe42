export interface GiftsApi {
  /** Credits a gift card: for phone bills (0), fuel (1) or electricity (2). Each can be had once. */
  'POST /index/receivePrice': { send: { type: 0 | 1 | 2; invite_code: string }; data: null }
}
