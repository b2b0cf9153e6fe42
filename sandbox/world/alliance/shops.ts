import type { World } from '..'
import { freeShop, ownShop } from '../../../src/api/shop'
import { tell } from '../chat/notices'
import { numberOf } from '../find/profiles'
import { fits } from '../fits'
import { enlist } from '../merchants/merchants'
import { type Shop, shopById } from '../merchants/shops'
import { randomCode } from '../random'

// Shops of the alliance's mall. Their owners run them at a computer, with a login of its own.

export interface BackOffice {
  /** Whose shop it is. */
  user: number
  mobile: string
  /** Its owner can read it in the app, so it is kept as it is. */
  password: string
}

export const newPassword = () => randomCode().slice(0, 10)

type Sign = Pick<Shop, 'shopname' | 'avatar' | 'discount' | 'state'> & Partial<Pick<Shop, 'city' | 'bio'>>

/** Opens a shop for somebody who has none, and the back office behind it. */
export function openShop(world: World, office: BackOffice, sign: Sign) {
  const { user } = office
  // Whoever follows the person follows the shop.
  const user_no = numberOf(world, user)
  const merchant = enlist(world, user)
  if (shopById(world, merchant.id)) return merchant
  world.shops.push({
    ...{ id: merchant.id, user_no, city: '', bio: '', ...sign },
    ...{ isself: 0, category: [], categoryStyle: 1, fans: 0 },
    ...{ score_describe: 5, score_service: 5, score_logistics: 5 },
    services: [1],
  })
  world.backOffices.push(office)
  const where = '登录信息在“商家入驻”的“我是线上联盟商城”里。'
  tell(world, user, 'notice', '联盟商城店铺已开通', `${sign.shopname}通过审核。${where}`)
  return merchant
}

/** Shops of the alliance by their name: all but the platform's own. */
export const findShops = (world: World, name: string) =>
  world.shops.filter(({ id, shopname }) => id !== ownShop && id !== freeShop && fits(name, shopname))
