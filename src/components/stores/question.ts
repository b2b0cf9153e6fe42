import type { StoreDetail } from '@/api/stores'
import { oss } from '@/corvex/pictures'

/** What the page of a local store asks for. The document does so before the code of the page is there. */
export const storeQuestion = (shop_id: string) => ['GET /shop/detail', { shop_id }] as const

export const storePicture = ({ avatar }: StoreDetail) => oss(avatar, 375, 260)
