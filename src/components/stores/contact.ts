import type { StoreDetail } from '@/api/stores'
import { msg, phone } from '@/corvex'
import { showDirections } from '@/platform/directions'

/** Leads to a store, if it has told where it is. */
export const findWay = ({ lat, lng, extra }: StoreDetail) =>
  lat && lng && extra?.detail_addr
    ? showDirections({ lat, lng, address: extra.detail_addr })
    : msg('未设置店铺地址')

export const callStore = ({ extra }: StoreDetail) =>
  extra?.service_phone ? phone(extra.service_phone) : msg('商家未设置店铺电话')
