import type { Advert, Category, PageLayout, PageModule } from './common'
import type { GoodsCard } from './product'

export interface ModuleLink {
  title: string
  url: string
  image?: string
  note?: string
}

/** What the modules of a page hold. Where it is nothing, the app brings the content. */
export interface ModuleData {
  banner: Advert[]
  image: Advert[]
  video: { media: string; poster?: string }
  menu: { name: string; image: string; url: string }[]
  notice: ModuleLink[]
  /** HTML. */
  article: string
  headlines: ModuleLink[]
  search: null
  activity: ModuleLink[]
  categoryTitle: null
  /** The categories of the mall, if it is nothing. */
  classify: Category[] | null
  likes: null
  goods: GoodsCard[]
  /** Goods whose price sinks as friends help. */
  bargain: (GoodsCard & { bargain_price: string })[]
  /** Goods that are cheaper until then, in Unix seconds. */
  seckill: { endtime: number; goods: GoodsCard[] }
  empty: null
  division: null
  /** These three are drawn on the pages of the mall only. */
  advertBanner: Advert[] | null
  advertImage: Advert[] | null
  groups: GoodsCard[]
}

export type ModuleType = keyof ModuleData
export type Module<Type extends ModuleType> = Omit<PageModule, 'data'> & { data: ModuleData[Type] }

export interface LayoutApi {
  /** Also gets whatever else the page was opened with. */
  'GET /corvex/page/index': { send: { id: string } & Record<string, string>; data: PageLayout }
}
