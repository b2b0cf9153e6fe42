import type { Paged } from '@/api'
import type { Post, PostQuery, PostType } from '@/api/find'
import type { FindUser } from '@/api/profile'
import { readHtml } from '@/platform/html'
import { call, mapReply, type Reply } from '@/platform/request'
import { rowsOf } from '@/ui/lists/paged'

/** What a server may leave out. An answer that holds either posts or profiles isn't made whole by itself. */
const blankPost = { images: [], goods: [], likes: 0, comments: 0, views: 0, newGoods: 0 }
const blankProfile = { fans: 0, praised: 0, likes: 0 }

const wholeRows = <T extends object>(asked: Promise<Reply<unknown>>, blank: Partial<T>) =>
  mapReply(asked as Promise<Reply<Paged<T>>>, found => ({
    ...found,
    data: rowsOf(found).map((row): T => ({ ...blank, ...row })),
  }))

/** Posts and profiles come from one place; the question tells which. */
export const askPosts = (query: PostQuery) =>
  wholeRows<Post>(call('GET /corvex/find/find/getList', query), blankPost)
export const askProfiles = (search: string, page: number) =>
  wholeRows<FindUser>(call('GET /corvex/find/find/getList', { type: 'user', search, page }), blankProfile)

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
