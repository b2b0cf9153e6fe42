import type { Shop } from '@/api/shop'
import type { GoodsCard } from '@/api/product'
import { type Conditions, firstQuery } from '@/components/goodslist/question'
import { portrait, tilePicture } from '@/corvex/pictures'

// What a shop's page asks for. The document does so before the code of the page is there.

export const shopQuestion = (id: string) => ['GET /corvex/shop/getShopInfo', { id: Number(id) }] as const

export const shopPictures = ({ avatar }: Shop) => [portrait(avatar)]

export const shelfOf = (id: string): Conditions => ({ shop_id: [id, 'in'] })

export const shelfQuestion = (id: string) =>
  [
    'GET /corvex/product/lists',
    { ...firstQuery({ type: 'goods', conditions: shelfOf(id) }), page: 1 },
  ] as const

/** Of the goods that show at once. */
export const shelfPictures = ({ data }: { data: GoodsCard[] }) => data.slice(0, 4).map(tilePicture)
