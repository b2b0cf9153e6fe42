import type { Goods } from '@/api/product'
import { galleryPicture } from '@/corvex/pictures'

type Query = Partial<Record<string, string>>

/** What the page of goods asks for. The document does so before the code of the page is there. */
export const goodsQuestion = (query: Query) =>
  ['GET /corvex/product/goods', { ...query, id: query.id ?? '' }] as const

export const goodsPictures = ({ images }: Goods) => images.slice(0, 1).map(galleryPicture)
