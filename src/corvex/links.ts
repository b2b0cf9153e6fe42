import type { ChatGoods } from '@/api/chat'
import type { Link } from '@/pages'
import { isFramed, openWindow } from '@/platform/sites'
import { openPage, topPage } from '@/platform/pages'
import { webAddress, withQuery, type Query } from '@/platform/url'
import { settings } from '@/settings'
import { keepGlimpse, type Glimpse } from '@/store/goodsGlimpse'
import { user } from '@/store/user'

// How pages are opened, and the common destinations of the app, each with its query.

/** Opens a page. Query values are encoded here. */
export const to = (url: Link, query?: Query) => openPage(withQuery(url, query))

/** Opens a page for signed-in users; others log in first. */
export const auth = (url: Link, query?: Query) =>
  user.isLogin ? to(url, query) : toLogin(withQuery(url, query))

/** Sends the user to log in. That leads back to the page on top, or on to `url`. */
export const toLogin = (url = topPage()?.url) => to('/pages/user/auth/phone', { url })

/** Shows one of the main pages. */
export const on = (url: Link) => openPage(url)

/** Given more than its number, the goods page shows that at once. */
export function onGoods(goods: number | string | Glimpse, page: Link = '/pages/product/goods') {
  if (typeof goods !== 'object') return to(page, { id: goods })
  keepGlimpse(goods)
  return to(page, { id: goods.id })
}

/** Group buys have a page of their own. */
export const openGoods = (type: string | undefined, goods: number | Glimpse) =>
  onGoods(goods, type === 'groups' ? '/pages/apps/groups/goods' : undefined)

/** The goods of a category of the mall, or its group buys. */
export const onCategory = ({ id, name }: { id: number; name: string }, type?: 'groups') =>
  to('/pages/product/list', { type, data: { category_id: id, category_name: name } })

export const onShop = (id: number | string) => to('/pages/shop/index', { id })
export const onShopGoods = (shop_id: number | string) => to('/pages/shop/product/list', { shop_id })
export const onLive = (id: number | string) => to('/pages/apps/find/details/live', { id })
/** Orders lead there by themselves: nothing uses this so far. */
export const onLogistics = (id: number | string) => to('/pages/user/order/logistics', { id })
export const orderDetails = (id: number | string) => to('/pages/user/order/details', { id })
export const onDetails = (id: number | string, title: string) => to('/pages/article/details', { id, title })

export const onFind = (post: { id: number | string }, afferent?: 'comments') =>
  to('/pages/apps/find/details/details', { id: post.id, afferent })

/** The chat with a shop; the goods lie ready there to be sent. */
export const toChat = (shop_id: number | string, goods?: ChatGoods, status?: number) =>
  auth('/pages/notice/chat', { shop_id, goods, status })

/**
 * A page from outside: below a title bar of the app, or in a window of its own if it can't be framed. The official site
 * can be shared from there.
 */
export const onWeb = async (url: string, name?: string, type?: 'gw' | 'fish') =>
  (webAddress(url) && !isFramed(url) && openWindow(url)) ||
  to('/pages/webView', { url: JSON.stringify(url), name, type })

/** The bounty game. It learns there who plays, so that the login never shows in an address of the app. */
export const onGame = (link: string) => onWeb(link, '赏金令', 'fish')

/** The page of the app that a web address leads to, if it is one of the app's own. */
export function pageAt(address: string) {
  const { origin, pathname, search, hash } = new URL(address)
  const home = new URL(`${location.protocol}//${settings.domain}`)
  if (![location.origin, home.origin].includes(origin)) return
  if (hash.startsWith('#/')) return hash.slice(1)
  if (pathname.startsWith('/pages/')) return pathname + search
}

/** The page that a banner, an advert or a text names, if it leads to one of the app's own. */
export function pageOf(url: string) {
  const address = webAddress(url)
  return address ? pageAt(address) : url
}

/** Where these lead: to a page of the app, or out of it. An empty address leads nowhere. */
export async function onLink(url?: string | null, name?: string) {
  if (!url) return
  const page = pageOf(url)
  return page ? openPage(page) : onWeb(url, name)
}
