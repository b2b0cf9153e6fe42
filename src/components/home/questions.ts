import type { Endpoint } from '@/api'

/** What home shows. The document asks for it before the code of home is there. */
export const questions = {
  winners: ['GET /index/getDovenaList', {}],
  subsidies: ['GET /subsidy/indexCarousel', {}],
  /** The goods that merchants work with. */
  tools: ['GET /corvex/page/businessGoods', { ids: '3630,3632,3633' }],
  purchases: ['POST /index/getBuyNums', {}],
  live: ['GET /corvex.live/index', { page: 1 }],
} as const satisfies Record<string, [Endpoint, object]>
