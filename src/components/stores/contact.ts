import type { Point, StoreDetail } from '@/api/stores'
import { msg, phone } from '@/corvex'
import { showDirections } from '@/platform/directions'
import { locate } from '@/platform/location'
import { onUnload } from '@/platform/page'

/** Where the phone is. Without it, map apps find out by themselves. */
let here: Point | undefined

/** How many pages want to know. */
let pages = 0

/** For the page of a store: asks where the phone is, so that a tap on the way there needn't wait for it. */
export function useHere() {
  pages++
  void locate(found => pages && (here = found))
  onUnload(() => {
    if (!--pages) here = undefined
  })
}

/** Leads to a store, if it has told where it is. */
export const findWay = ({ lat, lng, extra }: StoreDetail) =>
  lat && lng && extra?.detail_addr
    ? showDirections({ lat, lng, address: extra.detail_addr, from: here })
    : msg('未设置店铺地址')

export const callStore = ({ extra }: StoreDetail) =>
  extra?.service_phone ? phone(extra.service_phone) : msg('商家未设置店铺电话')
