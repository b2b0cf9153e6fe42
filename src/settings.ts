import './platform/memory'
import { servers } from './servers'

const addresses = (text = '') => text.split(' ').filter(Boolean)

/** What the maker's other sites are, in a sandbox. */
const outside = `${location.origin}/outside`

/**
 * Pages outside of the app: the official site, the software for merchants, the page for updates by hand, the edition for
 * businesses, the bounty game.
 */
const sites = {
  officialurl: import.meta.env.VITE_OFFICIALURL ?? `${outside}/official`,
  businessurl: import.meta.env.VITE_BUSINESSURL ?? `${outside}/business`,
  updateurl: import.meta.env.VITE_UPDATEURL ?? `${outside}/update/update.html`,
  shangwuurl: import.meta.env.VITE_SHANGWUURL ?? `${outside}/shangwu`,
  gameurl: import.meta.env.VITE_GAMEURL ?? `${outside}/game`,
}

/** Fixed when the app is built. Without a deployment's values it talks to the sandbox on its own origin. */
export const settings = {
  ...servers,
  /** The web build that share links open: host and "/#", without a scheme. */
  domain: import.meta.env.VITE_DOMAIN ?? `${location.host}/#`,
  /** Where shared links to a shop's stored value lead: an edition of the web build. */
  rechargeurl:
    import.meta.env.VITE_RECHARGEURL ??
    (import.meta.env.VITE_DOMAIN
      ? `https://${import.meta.env.VITE_DOMAIN.split('/')[0]}/test/`
      : `${location.origin}/`),
  /** What stands over the offers for it, and on the card that is shared. */
  rechargePicture: import.meta.env.VITE_RECHARGE_PICTURE ?? '/demo/board/recharge.svg',
  /** The storage for videos. The server tells where on it each one goes. */
  videourl: import.meta.env.VITE_VIDEOURL ?? servers.appurl,
  /** Where live rooms are streamed to and from. */
  streamurl: import.meta.env.VITE_STREAMURL ?? `${location.origin}/stream`,
  /** The map service that completes addresses; without a key it isn't asked. */
  amapurl: import.meta.env.VITE_AMAPURL ?? `${location.origin}/map`,
  amapkey: import.meta.env.VITE_AMAPKEY ?? (import.meta.env.VITE_APPURL ? '' : 'sandbox'),
  /** The letter with which a merchant lets somebody else take the money: a path on the storage, or an address. */
  letterFile: import.meta.env.VITE_LETTER_FILE ?? '/assets/addons/corvex/docs/authorisation.docx',
  /** Where people show on a map where something is: a page of the web build. */
  pickerurl:
    import.meta.env.VITE_PICKERURL ??
    (import.meta.env.VITE_DOMAIN
      ? `https://${import.meta.env.VITE_DOMAIN.split('/')[0]}/map.html`
      : `${location.origin}/map.html`),
  /** The map service that draws the surroundings of a point, and our key there. */
  tiandituurl: import.meta.env.VITE_TIANDITUURL ?? `${location.origin}/map/staticimage`,
  tianditukey: import.meta.env.VITE_TIANDITUKEY ?? '',
  /** The service that makes links into other platforms. `ownServers` tells whether it may know who asks. */
  linkurl: import.meta.env.VITE_LINKURL ?? `${location.origin}/links`,
  /** The server of the tills, for those who count what is on the shelves. */
  cashierurl: import.meta.env.VITE_CASHIERURL ?? location.origin,
  ...sites,
  /** Where browsers get the app. */
  downloadurl: import.meta.env.VITE_DOWNLOADURL ?? `${outside}/update/update.html?randomxxxx`,
  /** WeChat Pay shows what came of a payment, and a page of ours within. */
  wxpayurl:
    import.meta.env.VITE_WXPAYURL ??
    (import.meta.env.VITE_APPURL ? 'https://payapp.weixin.qq.com' : location.origin),
  /** A partner's offers. */
  promotionurl: import.meta.env.VITE_PROMOTIONURL ?? `${outside}/promotion`,
  /** Sites that are shown within the app: ours, and others that allow it, separated by blanks. */
  framedSites: [...Object.values(sites), ...addresses(import.meta.env.VITE_FRAMED_SITES)],
  /** The app's names at WeChat and Alipay. */
  appid: import.meta.env.VITE_APPID ?? '',
  alipayid: import.meta.env.VITE_ALIPAYID ?? '',
  /** The maker's official account at WeChat, to be followed. */
  accounturl: import.meta.env.VITE_ACCOUNTURL ?? `${outside}/official`,
  /** QR codes of that account and of the maker's channel of videos: paths on the storage, or addresses. */
  accountPicture: import.meta.env.VITE_ACCOUNT_PICTURE ?? '/assets/addons/corvex/img/common/account.png',
  channelPicture: import.meta.env.VITE_CHANNEL_PICTURE ?? '/assets/addons/corvex/img/common/channel.png',
  /** The maker's WeChat mini program. */
  programId: import.meta.env.VITE_PROGRAM_ID ?? '',
  /** The QR code of the official group, and a film about the web build: paths on the storage, or addresses. */
  groupPicture: import.meta.env.VITE_GROUP_PICTURE ?? '/assets/addons/corvex/img/common/group.png',
  /** How friends become members, picture by picture, to be passed on: paths on the storage, or addresses. */
  promotionPictures: addresses(
    import.meta.env.VITE_PROMOTION_PICTURES ?? '/demo/poster/badge.jpg /demo/poster/register.jpg',
  ),
  demoVideo: import.meta.env.VITE_DEMO_VIDEO ?? '/demo/video/merchant.mp4',
  /** The app's name at map apps. */
  mapSource: import.meta.env.VITE_MAP_SOURCE ?? 'DovenaKTZ',
  /**
   * Servers that may know the login token when they are called by their whole address: ours, and others that take part,
   * such as the one for uploads, separated by blanks.
   */
  ownServers: [servers.appurl, ...addresses(import.meta.env.VITE_OWN_SERVERS)],
  versionName: '2.3.3',
  /** Later ones than the app was built with come from its installer. */
  versionCode: String(Math.max(233, Number(localStorage.getItem('corvex:build')))),
  debug: import.meta.env.DEV,
}

export type Settings = typeof settings
