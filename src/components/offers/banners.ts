import type { BannerPlace } from '@/api/offers'
import { useAnswer } from '@/ui/lists/answer'
import { rowsOf } from '@/ui/lists/paged'

/** What `Banners` shows at one of the places that the operator fills with pictures. */
export const useBanners = (type: BannerPlace) =>
  useAnswer('GET /index/banner', { type }, undefined, rows =>
    rowsOf(rows).map(({ image, url }) => ({ item_image: image, location_url: url })),
  )
