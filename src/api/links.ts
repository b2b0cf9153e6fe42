import type { Nothing } from '.'

/**
 * What the link service answers. It speaks for other platforms, lies on a server of its own, and takes no signature: ask it
 * by `callLinks`.
 */
export interface LinksApi {
  /** Ways to be driven, each under the key by which its link is asked for. */
  'GET /api/didi/getActivityList': { send: Nothing; data: { activity: string }[] }
  'POST /api/didi/getLink': { send: { activity: string }; data: { data: { link: string } } }
}
