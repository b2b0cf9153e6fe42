import type { BannerPlace } from '@/api/offers'
import { useAnswer } from '@/ui/lists/answer'

/** What `Banners` shows at one of the places that the operator fills with pictures. */
export const useBanners = (type: BannerPlace) =>
  useAnswer('GET /index/banner', { type }, undefined, rows =>
    rows.map(({ image, url }) => ({ item_image: image, location_url: url })),
  )
