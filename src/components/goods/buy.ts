import type { Goods } from '@/api/product'
import { msg, toLogin } from '@/corvex'
import { now } from '@/platform/clock'
import { replacePage } from '@/platform/pages'
import { withQuery } from '@/platform/url'
import { cart } from '@/store/cart'
import { user } from '@/store/user'
import type { Picker } from './picker'

export type Purchase = 'addToCart' | 'placeOrder'

/** Does it with what is chosen. False when the choice isn't complete: then there is more to choose. */
export function buy(action: Purchase, goods: Goods, picker: Picker, liveid = '') {
  const { selectshop: sku, selectNum: number, stock, canCount } = picker
  if (canCount || !sku) return void msg('请选择完成规格')
  if (stock < 1) return void msg('这一款卖完了')
  const { id: goods_id, shop_id, title, image, is_verify_card } = goods
  if (action === 'addToCart') {
    const { shopname: shop_name } = goods.shop
    cart.add({ shop_id, shop_name, goods_id, title, image, number, sku: { ...sku, stock }, is_verify_card })
  } else {
    const data = [{ goods_id, number, sku_id: sku.id }]
    const about = { data, liveid, shop_id, is_verify_card, at: now() }
    const checkout = withQuery('/pages/user/order/addorder', about)
    void (user.isLogin ? replacePage(checkout) : toLogin(checkout))
  }
  return true
}
