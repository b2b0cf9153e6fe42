import type { Data } from '@/api'
import { oss } from '@/corvex/pictures'

type Query = Partial<Record<string, string>>
type Endpoint = `GET /merch/shopInfo/shopId/${string}`

export const shopIdOf = ({ shopId }: Query) => shopId?.match(/^\d+/)?.[0] ?? ''

/** Whom a code on a counter leads to. The document asks for that before the code of the cashier is there. */
export const payeeQuestion = (query: Query) =>
  [`GET /merch/shopInfo/shopId/${shopIdOf(query) || 0}` satisfies Endpoint, {}] as const

export const payeePicture = (avatar?: string) => oss(avatar, 56, 56)

export const payeePictures = ({ avatar }: Data<Endpoint>) => [payeePicture(avatar)]
