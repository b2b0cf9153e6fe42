import type { Data, Endpoint } from '@/api'
import { face, rowPicture } from '@/corvex/pictures'

/** What home shows. The document asks for it before the code of home is there. */
export const questions = {
  winners: ['GET /index/getDovenaList', {}],
  subsidies: ['GET /subsidy/indexCarousel', {}],
  /** The goods that merchants work with. */
  tools: ['GET /corvex/page/businessGoods', { ids: '3630,3632,3633' }],
  purchases: ['POST /index/getBuyNums', {}],
  live: ['GET /corvex.live/index', { page: 1 }],
} as const satisfies Record<string, [Endpoint, object]>

const faces = (rows: { user?: { avatar: string } }[]) =>
  rows.slice(0, 3).map(({ user }) => face(user?.avatar))

/** The pictures in an answer that show at once. */
export const pictures: { [K in Endpoint]?: (data: Data<K>) => string[] } = {
  'GET /index/getDovenaList': faces,
  'GET /subsidy/indexCarousel': faces,
  'GET /corvex/page/businessGoods': ([first]) => (first ? [rowPicture(first)] : []),
}
