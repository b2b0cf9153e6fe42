import type { Nothing } from '.'
import type { ModuleData, ModuleType } from './layout'

/** So many pictures go along with anything that is sent. */
export const mostPictures = 20
/** So many entries a list has at the most, as the lines of an order. */
export const mostEntries = 200

/** The server's options for the whole app. */
export interface AppConfig {
  domain: string
  comment_switch: 'Y' | 'N'
  mp_weixin_id: string
  user_agreement: number
  privacy_protection: number
  tel_phone: string
  working_hours: string
}

/** The server's theme: colours, and pictures on the object storage. */
export interface AppStyle {
  user_font_color: string
  cart_font_color: string
  find_font_color: string
  groups_font_color: string
  user_nav_color: string
  cart_nav_color: string
  find_nav_color: string
  groups_nav_color: string
  user_nav_image: string
  cart_nav_image: string
  groups_nav_image: string
  user_bg_color: string
  user_bg_image: string
  category_style: string
}

export type Lengths = Record<string, string | number>

/** A page made of modules, as the server lays it out. */
export interface PageLayout {
  page: {
    params: Record<string, string>
    style: {
      navigationBarTextStyle: string
      navigationBarBackgroundColor: string
      navigationBackgroundImage: string
      pageBackgroundColor?: string
      pageBackgroundImage?: string
    }
  }
  item: PageModule[]
}

export interface PageModule {
  type: string
  params: Lengths
  style: Lengths
  /** What its type needs. */
  data: ModuleData[ModuleType]
}

export interface Category {
  id: number
  name: string
  image: string
  childlist: Category[]
}

export interface ModulesData {
  homeModules: PageLayout
  categoryModules: Category[]
  searchModules: { keywords: string }[]
}

export interface Advert {
  media: string
  url: string
}

export interface AdData {
  openAdverts: Partial<Advert>
  pageAdverts: Advert[]
  categoryAdverts: Advert[]
  firstAdverts: Advert[]
  otherAdverts: Advert[]
}

/** Where files go: to `uploadurl` as the form field "file", with `multipart` beside it unless `storage` is "local". */
export interface UploadTarget {
  uploadurl: string
  storage: string
  multipart: Record<string, string>
}

/** What comes back from there, as the `data` of a granted answer. */
export interface StoredFile {
  /** Its path on the storage, or its whole address. */
  url: string
  /** Its whole address. Where it is missing, the app goes by the other. */
  fullurl: string
  /** The server's number of a merchant's paper. */
  file_id?: string
}

interface AreaNode {
  id: number
  /** Id of the region above. */
  pid: number
  name: string
}

/** A province of the region tree. A city without `area` has no districts. */
export interface AreaProvince extends Omit<AreaNode, 'pid'> {
  city: (AreaNode & { area?: AreaNode[] })[]
}

export interface CityRow {
  id: number
  name: string
  lng: number
  lat: number
}

/** The newest build of the app. Links are paths on the storage. */
export interface UpdateRecord {
  versionCode: number | string
  androidLink: string
  iosLink: string
  /** Plain text with line breaks. */
  content: string
  /** The number 1 forces it on the user. */
  enforce: number | string
  /** What the package must be: its length in bytes, and its digest in hexadecimal. */
  size?: number
  sha256?: string
}

/** A poster to draw a QR code on: the code alone, or below a picture beside logo and name. Sizes in px. */
export interface PosterTemplate {
  template: 'corvexqr' | 'corvexqrlist001'
  background_url: string
  logo_src: string
  canvas_width: number
  canvas_height: number
  thumbnail_url: string
  thumbnail_width: number
}

export interface CommonApi {
  'GET /corvex/common/init': {
    send: { version: string }
    data: { appConfig: AppConfig; appStyle: AppStyle; modulesData: ModulesData }
  }
  'GET /corvex/common/update': { send: Nothing; data: UpdateRecord | null }
  'GET /corvex/common/uploadData': { send: Nothing; data: UploadTarget }
  'GET /corvex/common/area': { send: Nothing; data: AreaProvince[] }
  /** Lets the page use the bridge of WeChat's own browser. */
  'POST /index/getWxMpInfo': {
    send: { type: 1 }
    data: { appId: string; timestamp: number; nonceStr: string; signature: string }
  }
  /** All cities, by index letter. */
  'GET /index/getHotCity': { send: Nothing; data: CityRow[] }
  'POST /index/searchCity': { send: { keyword: string }; data: CityRow[] }
  'GET /index/getCity': { send: Nothing; data: { letter: string; list: CityRow[] }[] }
  'POST /corvex/common/qrcode': { send: Nothing; data: PosterTemplate[] }
  'GET /corvex/common/adverts': { send: { version: string }; data: { syspopup?: string; data: AdData } }
}
