import type { Paged } from '@/api'
import type { Post, PostQuery, PostType } from '@/api/find'
import type { FindUser } from '@/api/profile'
import { readHtml } from '@/platform/html'
import { call, type Reply } from '@/platform/request'

/** Posts and profiles come from one place; the question tells which. */
export const askPosts = (query: PostQuery) =>
  call('GET /corvex/find/find/getList', query) as Promise<Reply<Paged<Post>>>
export const askProfiles = (search: string, page: number) =>
  call('GET /corvex/find/find/getList', { type: 'user', search, page }) as Promise<Reply<Paged<FindUser>>>

/** What lists show of a text: its words in one piece. */
export function plainText(html?: string | null) {
  const text = (html ?? '').replace(/<\/?.+?>/g, '').replace(/ /g, '')
  // Only where there are signs that HTML writes out.
  return text.includes('&') ? readHtml(text).textContent : text
}

/** A post of a merchant is the shop's. */
export const authorOf = ({ shop, user }: Pick<Post, 'shop' | 'user'>) =>
  shop ? { name: shop.shopname, avatar: shop.avatar } : { name: user.nickname, avatar: user.avatar }

/** The ground of a type's tag. */
export const tagGrounds: Record<PostType, string> = {
  new: 'from-#ff9700 to-#ffca00',
  live: 'from-#ff4950 to-#ff8123',
  want: 'from-#12a86b to-#5fcf7f',
  activity: 'from-#ff7a1a to-#ffa64d',
  show: 'from-#fa3b26 to-#ff4d8a',
  video: 'from-#fa3b26 to-#ff4d8a',
}
