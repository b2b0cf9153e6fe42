import type { AllianceApi } from '../../src/api/alliance'
import { granted, refuse } from '../outcome'
import { type Answers, paged } from '../question'
import { apply } from '../world/alliance/entries'
import { findShops } from '../world/alliance/shops'
import { shopOf } from '../world/find/profiles'
import { shelfOf } from '../world/goods/showcase'

const shopsAtOnce = 6

export const allianceAnswers: Answers<AllianceApi> = {
  'POST /merch/entry': ({ world, send, me }) => {
    apply(world, me(), send)
    return granted(null, '提交成功')
  },
  'POST /merch/loginData': ({ world, origin, me }) => {
    const { id } = me()
    const office = world.backOffices.find(({ user }) => user === id)
    const shop = shopOf(world, id)
    if (!office || !shop) return refuse('您还没有联盟商城的店铺')
    const { mobile, password } = office
    return { login_url: `${origin}/outside/alliance`, mobile, password, discount: shop.discount }
  },
  'POST /corvex.shop/shopGoodsList': ({ world, send }) =>
    paged(findShops(world, send.shopname), send.page, shopsAtOnce).data.map(shop => ({
      shop: {
        ...{ id: shop.id, shopname: shop.shopname, avatar: shop.avatar, discount: shop.discount },
        goods: shelfOf(world, shop.id),
      },
    })),
}
