import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { Coupon } from '@/api/coupon'
import type { Goods } from '@/api/product'
import { money, toLogin } from '@/corvex'
import { renewWithLogin, useLoad } from '@/ui/lists/load'
import { useSwitch } from '@/ui/forms/switch'
import { call, mapReply } from '@/platform/request'
import { countBadge } from '@/store/statistics'
import { user } from '@/store/user'
import { makePicker, type Picker } from './picker'
import { goodsQuestion } from './question'

/** The retail price: of several SKUs the highest. */
const marketPrice = ({ sku, underlined_price }: Pick<Goods, 'sku' | 'underlined_price'>) =>
  sku.length ? money(Math.max(...sku.map(sku => Number(sku.underlined_price)))) : underlined_price

/** Goods as their page shows them, and what a shopper can do there before buying. */
export function useGoods(query: Partial<Record<string, string>>) {
  const askGoods = () => call(...goodsQuestion(query))
  const found = useLoad(askGoods)
  const goodsData = computed(() => found.data)
  const picker = shallowRef<Picker>()
  const follow = ref(false)
  const coupons = ref<Coupon[]>([])

  function take(goods: Goods) {
    follow.value = goods.follow
    coupons.value = goods.coupon ?? []
    if (picker.value) return
    picker.value = makePicker(goods, sku_id => call('GET /corvex/product/stock', { sku_id }))
    picker.value.selectDefaultSpec()
  }
  watch(goodsData, goods => take(goods!), { flush: 'sync' })

  async function queryCoupon(price: string) {
    const { id, shop_id, shop_category_id } = goodsData.value!
    const reply = await call('POST /corvex/coupon/query', { shop_id, goods_id: id, shop_category_id, price })
    if (reply.code === 1 && price === picker.value?.selectshop?.price) coupons.value = reply.data
  }
  watch(
    () => picker.value?.selectshop?.price,
    price => price && queryCoupon(price),
  )

  /** Somebody wanted a coupon, and now holds it under this number, if at all. */
  function noteClaim(id: number, held?: number) {
    const price = picker.value?.selectshop?.price
    // The shop knows which ones are still to be had.
    if (!held) return void (user.isLogin && price && queryCoupon(price))
    coupons.value = coupons.value.map(coupon =>
      coupon.id === id ? { ...coupon, id: held, state: true } : coupon,
    )
  }

  const turnFollow = useSwitch(
    () => follow.value,
    on => {
      follow.value = on
      countBadge('collection', on)
    },
    () => call('POST /corvex/product/follow', { id: goodsData.value!.id }),
    () => mapReply(askGoods(), ({ follow }) => follow),
  )
  const switchFollow = () => goodsData.value && (user.isLogin ? turnFollow() : toLogin())

  // Favourites and claimed coupons are those of whoever has signed in meanwhile. The choice stays.
  renewWithLogin(found.load)

  return reactive({
    goodsData,
    picker,
    follow,
    coupons,
    fault: computed(() => found.fault),
    noteClaim,
    loadData: found.load,
    switchFollow,
    market_price: computed(() => goodsData.value && marketPrice(goodsData.value)),
    /** Follows the choice. */
    dz_redpacket: computed(
      () =>
        (picker.value?.canCount ? undefined : picker.value?.selectshop?.dz_redpacket) ??
        goodsData.value?.dz_redpacket,
    ),
  })
}

export type GoodsState = ReturnType<typeof useGoods>
