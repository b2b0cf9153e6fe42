import type { SharedRecords } from '@/api/share'
import { appstc } from '@/corvex'
import type { Route } from '@/pages'
import { topPage } from '@/platform/pages'
import { share, type Message, type Scene } from '@/platform/share'
import { liesAt, webAddress, withQuery, type Query } from '@/platform/url'
import { settings } from '@/settings'
import { common } from '@/store/common'
import { userinfo } from '@/store/user'

export interface ShareCard {
  /** A web page unless said otherwise. */
  type?: keyof typeof contents
  title: string
  text?: string
  image?: string
  href?: string
  /** Address of a video or a sound. */
  media?: string
  /** Also on the timeline, where the summary says more as a rule. */
  keepsTitle?: boolean
}

const logo = () => appstc('/qrcode/logo.png')

/** What each type sends of its card. */
const contents = {
  page: ({ title, text, image, href }: ShareCard): Message => ({ title, text, image, href }),
  text: ({ text }: ShareCard): Message => ({ text }),
  picture: ({ image }: ShareCard): Message => ({ image }),
  media: ({ title, text, media }: ShareCard): Message => ({ title, text, media }),
  program: ({ title, image, href }: ShareCard): Message => ({
    title,
    image: image || logo(),
    href,
    program: { id: common.appConfig.mp_weixin_id ?? '', path: topPage()?.route ?? '' },
  }),
}

/** What a card lacks to be shared. */
export function missing({ type = 'page', title, image }: ShareCard) {
  if (['page', 'text'].includes(type) && !title) return '分享内容不能为空'
  if (['page', 'picture'].includes(type) && !image) return '分享图片不能为空'
}

/** A card on the timeline has one line only. */
export function messageOf(card: ShareCard, scene: Scene) {
  const message = contents[card.type ?? 'page'](card)
  return scene === 'timeline' && message.text && !card.keepsTitle
    ? { ...message, title: message.text }
    : message
}

/** Shares a page straight away, without the sheet. */
export const sharePage = (card: Partial<ShareCard>, scene: Scene) =>
  share(messageOf({ ...card, title: card.title || 'DovenaKtz', image: card.image || logo() }, scene), scene)

/** The web address of a page of the app. */
export const webLink = (path: Route, query?: Query) =>
  withQuery(`${location.protocol}//${settings.domain}/${path}`, query)

/** Does it lead to the app, or to the edition of it that sells stored value? */
export const isWebLink = (link: string) =>
  [`${location.protocol}//${settings.domain}`, settings.rechargeurl].some(
    place => webAddress(link) && liesAt(link, place),
  )

/** A link to a page that also tells who invited the reader. */
export const inviteLink = (path: Route, query?: Query) =>
  webLink(path, { ...query, invite_code: userinfo()?.invite_code })

/** A link to the user's own records of one kind. It opens no others, and nobody can make one up: see `useShared`. */
export const recordsLink = (path: Route, records: SharedRecords) =>
  webLink(path, { invite_code: userinfo()?.invite_code, view_code: userinfo()?.view_codes?.[records] })
