/*
 * Shows banners and region tiles, and gives links to outside promotions. A link needs a signed-in
 * person and an id that isOffer accepts; otherwise the offer is refused as ended.
 */
import type { UnionApi } from '../../src/api/union'
import { refuse } from '../outcome'
import type { Answers } from '../question'
import { regionTiles, verticalBanners } from '../world/site/site'

/**
 * A tile marked 'self' doesn't count, even when its id matches.
 */
const isOffer = (id: string) =>
  regionTiles.some(({ third_id, third_platform }) => third_id === id && third_platform !== 'self')

export const unionAnswers: Answers<UnionApi> = {
  'GET /index/banner': ({ origin }) => verticalBanners(origin),
  'GET /index/multiRegion': () => regionTiles,
  'GET /cps.shopping/cpsUrl': ({ send, origin, me }) =>
    me() && isOffer(send.id) ? { click_url: `${origin}/outside/promotion` } : refuse('活动已结束'),
  'GET /jutuike/unionAct': ({ send, origin, me }) =>
    me() && isOffer(send.act_id)
      ? {
          long_h5: `${origin}/outside/promotion`,
          we_app_info: { page_path: `pages/act/index?id=${send.act_id}` },
          original_id: 'gh_sandbox',
        }
      : refuse('活动已结束'),
}
