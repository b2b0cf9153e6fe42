import type { GroupItem } from '@/api/groups'
import { placedShops } from '@/components/checkout/placed'
import type { Terms } from '@/components/checkout/terms'
import { call } from '@/platform/request'

/** Red packets and vouchers pay for group buys as far as they go, unless somebody keeps them. */
export const groupTerms = (items: GroupItem[]): Terms => ({
  skus: items.map(({ sku_id, goods_id }) => sku_id ?? goods_id),
  start: { is_use_red: 1, is_use_vouchers: 1 },
  price: ({ is_use_red, is_use_vouchers }, address_id) =>
    call('POST /corvex/groups/order/getOrderGoodsList', {
      data: items,
      address_id,
      is_use_red,
      is_use_vouchers,
    }),
  place({ shops, address, token }, { is_use_red, is_use_vouchers }) {
    const lists = placedShops(shops, ({ ladder, groupType, groups_id }) => ({
      ladder_id: ladder?.id ?? 0,
      groupType: groupType!,
      groups_id: groups_id ?? 0,
    }))
    const words = { order: { lists, address_id: address.id! }, token, is_use_red, is_use_vouchers }
    return () => call('POST /corvex/groups/order/addOrder', words)
  },
  orders: '/pages/apps/groups/order/order',
  ordersName: '拼团订单',
  addressFor: ({ msg }) =>
    msg === '请添加收货地址' ? '/pages/user/address/addressManage?type=newadd' : undefined,
})
