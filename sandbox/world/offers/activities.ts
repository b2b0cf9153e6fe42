import type { UnionAct } from '../../../src/api/offers'
import { refuse } from '../../outcome'
import { regionTiles } from '../site/site'

/** Activities of other platforms that pages of the app name by their numbers, each with the app that knows it. */
const activities: Record<string, { act_name: string; site: string; app: string }> = {
  1: { act_name: '外卖红包天天领', site: 'takeaway', app: 'takeaway' },
  3: { act_name: '美食外卖，满减再减', site: 'takeaway', app: 'meals' },
  65: { act_name: '打车领券', site: 'taxi', app: 'rides' },
  120: { act_name: '酒店机票特惠', site: 'journeys', app: 'journeys' },
}

/** Those behind the tiles of the warehouse have no other name than their tile. */
const tileOf = (id: string) =>
  regionTiles.find(({ third_id, third_platform }) => third_id === id && third_platform !== 'self')

export const isOffer = (id: string) => Boolean(tileOf(id))

export function activityOf(id: string, origin: string): UnionAct {
  const known = Object.hasOwn(activities, id) ? activities[id] : undefined
  const act_name = known?.act_name ?? tileOf(id)?.name ?? refuse('活动已结束')
  const page = `${origin}/outside/${known?.site ?? 'promotion'}`
  return {
    act_name,
    long_h5: page,
    h5: page,
    h5_evoke: page,
    deeplink: `${known?.app ?? 'promotion'}-sandbox://activity/${id}`,
    we_app_info: { page_path: `pages/act/index?id=${id}` },
    original_id: 'gh_sandbox',
  }
}
