import type { Component } from 'vue'
import type { PageModule } from '@/api/common'
import type { ModuleType } from '@/api/layout'
import ActivityModule from './ActivityModule.vue'
import ArticleModule from './ArticleModule.vue'
import BannerModule from './BannerModule.vue'
import ClassifyModule from './ClassifyModule.vue'
import DivisionModule from './DivisionModule.vue'
import GoodsModule from './GoodsModule.vue'
import HeadlinesModule from './HeadlinesModule.vue'
import ImageModule from './ImageModule.vue'
import LikesModule from './LikesModule.vue'
import MenuModule from './MenuModule.vue'
import NoticeModule from './NoticeModule.vue'
import OfferModule from './OfferModule.vue'
import SearchModule from './SearchModule.vue'
import TitleModule from './TitleModule.vue'
import VideoModule from './VideoModule.vue'

/** What a module draws in its box, and what it can't do without: rows, a record or a text. */
type Kind = [view?: Component, needs?: 'rows' | 'record' | 'text']

const kinds: Record<Exclude<ModuleType, 'advertBanner' | 'advertImage' | 'groups'>, Kind> = {
  banner: [BannerModule, 'rows'],
  image: [ImageModule, 'rows'],
  video: [VideoModule, 'record'],
  menu: [MenuModule, 'rows'],
  notice: [NoticeModule, 'rows'],
  article: [ArticleModule, 'text'],
  headlines: [HeadlinesModule, 'rows'],
  search: [SearchModule],
  activity: [ActivityModule, 'rows'],
  categoryTitle: [TitleModule],
  classify: [ClassifyModule],
  likes: [LikesModule],
  goods: [GoodsModule, 'rows'],
  bargain: [OfferModule, 'rows'],
  seckill: [OfferModule, 'record'],
  empty: [],
  division: [DivisionModule],
}

/** Those that only the mall's own pages show. */
const mallKinds: Record<string, Kind> = {
  ...kinds,
  advertBanner: [BannerModule, 'rows'],
  advertImage: [ImageModule, 'rows'],
  groups: [OfferModule, 'rows'],
}

const isRecord = (data: unknown) => typeof data === 'object' && data !== null

/** The modules that can be drawn, each with its view. What nobody knows or what lacks its content is left out. */
export function drawable(items: unknown, mall: boolean) {
  const known: Record<string, Kind> = mall ? mallKinds : kinds
  return (Array.isArray(items) ? (items as (PageModule | null)[]) : []).flatMap(item => {
    if (!item || !Object.hasOwn(known, item.type)) return []
    const [view, needs] = known[item.type]!
    const data = Array.isArray(item.data) ? (item.data.filter(isRecord) as typeof item.data) : item.data
    const has = {
      rows: Array.isArray(data) && data.length,
      record: isRecord(data) && !Array.isArray(data),
      text: typeof data === 'string',
    }
    if (needs && !has[needs]) return []
    return [{ view, item: { ...item, params: item.params ?? {}, style: item.style ?? {}, data } }]
  })
}
