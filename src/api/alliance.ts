import type { Nothing } from '.'

/** What somebody tells who asks for a shop in the alliance's mall. Pictures are paths on the storage. */
export interface Application {
  avatar: string
  /** The word of whoever has brought them here. */
  code: string
  shopname: string
  /** The company, and its number on the licence. */
  name: string
  number: string
  mobile: string
  /** The owner's identity card, both sides. */
  image: string
  image2: string
  contacts: string
  /** The rate in percent that customers get. */
  discount?: number
  idcard: string
  legal_name: string
  captcha: string
  license_pic: string
  /** For the back office. */
  password: string
}

/** How owners get into the back office, at a computer. */
export interface OfficeLogin {
  login_url: string
  mobile: string
  password: string
  /** The rate in percent, or what is left of ten parts of the price. */
  discount: number | string
}

/** A shop of the alliance, with some of its goods. */
export interface AllianceShop {
  id: number
  shopname: string
  avatar: string
  discount: number | string
  goods?: { id: number; image: string; title: string; price: string; underlined_price: string }[]
}

export interface AllianceApi {
  'POST /merch/entry': { send: Application; data: null }
  'POST /merch/loginData': { send: Nothing; data: OfficeLogin }
  'POST /corvex.shop/shopGoodsList': {
    send: { shopname: string; page: number }
    data: { shop: AllianceShop }[]
  }
}
