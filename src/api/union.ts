/** A way to an offer, as a picture. `third_platform` "self" makes `third_id` a page of the app. */
export interface RegionTile {
  name: string
  image: string
  third_id: string
  third_platform: string
}

/** An offer of another platform: its web page, and its mini program. */
export interface UnionAct {
  long_h5: string
  we_app_info: { page_path: string }
  original_id: string
}

/** Offers of other platforms, which pay for those who come from here. */
export interface UnionApi {
  'GET /index/banner': { send: { type: 'Index_vertical' }; data: { image: string; url: string }[] }
  'GET /index/multiRegion': { send: { type: 'all' }; data: RegionTile[] }
  'GET /cps.shopping/cpsUrl': { send: { id: string }; data: { click_url: string } }
  'GET /jutuike/unionAct': { send: { act_id: string }; data: UnionAct }
}
