/*
 * Shows one shop, or refuses when its id is unknown, and lists the free shop banners. The
 * visitor's id is passed along when there is one.
 */
import type { ShopApi } from '../../src/api/shop'
import { refuse } from '../outcome'
import { number, type Answers } from '../question'
import { shopById, shopRecord } from '../world/merchants/shops'
import { freeShopBanners } from '../world/site/site'

export const shopAnswers: Answers<ShopApi> = {
  'GET /corvex/shop/getShopInfo': ({ world, send, visitor }) =>
    shopRecord(world, shopById(world, number(send.id)) ?? refuse('店铺不存在'), visitor?.id),

  'POST /shop/freeShopBanner': () => freeShopBanners,
}
