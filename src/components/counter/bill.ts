import { computed, reactive, ref, shallowRef, toRef } from 'vue'
import type { ScanPayRequest, ShopInfo } from '@/api/counter'
import type { UserInfo } from '@/api/user'
import { msg } from '@/corvex'
import { openAttempt } from '@/platform/attempts'
import { locate } from '@/platform/location'
import { onShow } from '@/platform/page'
import { call, mapReply } from '@/platform/request'
import { playSound } from '@/platform/sounds'
import { refreshUser, user, userinfo } from '@/store/user'
import { useDraft } from '@/ui/forms/draft'
import { type Load, useLoad } from '@/ui/lists/load'
import { capped, press, toPay } from './amount'
import type { CashierOptions } from './cashiers'

/** Under which a payment to a store is noted until its end is known. */
export const placeOf = (shop_id: string) => [`${user.id} ${shop_id}`]

/** What a customer is about to pay to a store, and with what. Call it in a page's setup. */
export function useBill(options: CashierOptions, shop_id: string, shop: Load<ShopInfo>) {
  const value = ref('')
  const useVouchers = ref(false)
  const mark = ref('')
  const me = shallowRef<UserInfo | undefined>(userinfo())
  // Whoever has none may be answered with nothing at all.
  const askVouchers = () =>
    mapReply(call('POST /merch_pay/redEnvelope/', {}), ({ redenvelope = '' }) => redenvelope)
  const vouchers = useLoad(askVouchers, { waits: true })
  /** How much there is in vouchers. */
  const balance = computed(() => (options.vouchers === 'only' ? me.value?.green_point : vouchers.data) ?? '')
  // The tick counts on what there was, until the server says it anew.
  useDraft([value, useVouchers, mark, toRef(vouchers, 'data')])

  async function renew() {
    me.value = (await refreshUser()) ?? me.value
    if (!options.vouchers || options.vouchers === 'only') return
    await vouchers.load()
    // They may have been spent elsewhere meanwhile.
    const needed = options.vouchers === 'all' ? Number(value.value) : 0
    if (!useVouchers.value || (Number(balance.value) && Number(balance.value) >= needed)) return
    useVouchers.value = false
    // A payment may have taken them without an answer.
    if (!openAttempt(placeOf(shop_id))) msg('消费券余额不足抵扣', 5000)
  }
  onShow(renew)

  /** Not known before the store is. */
  const alliance = computed(() =>
    options.alliance && shop.data
      ? { balance: me.value?.common_coupon ?? '0', rate: shop.data.common_coupon_rate }
      : undefined,
  )
  const left = computed(() => {
    if (options.alliance && !alliance.value) return ''
    const vouchers = { on: useVouchers.value, balance: balance.value }
    return toPay(value.value, { vouchers, alliance: alliance.value })
  })

  const place = ref<{ lat: number; lng: number }>()
  if (options.location) void locate(found => (place.value = found))

  /** Vouchers pay all or nothing here, so no more is typed than there is of them. */
  function fit() {
    if (!useVouchers.value || options.vouchers !== 'all') return
    const most = capped(value.value, balance.value)
    if (most !== value.value) msg(`金额最多输入${most}`)
    value.value = most
  }

  let played = false
  return reactive({
    value,
    mark,
    useVouchers,
    balance,
    alliance,
    left,
    renew,

    type(key: string) {
      if (options.sound && !played) playSound('notice')
      played = true
      value.value = press(value.value, key, options.limit)
      fit()
    },

    switchVouchers() {
      useVouchers.value = !useVouchers.value
      fit()
    },

    clear() {
      value.value = mark.value = ''
      useVouchers.value = false
    },

    /** As the server is told of it. */
    fields(): Omit<ScanPayRequest, 'attempt' | 'shop_id'> & { active_id?: 1 } {
      const { trade_type, active_id, vouchers, remark, location } = options
      return {
        trade_type,
        money: value.value,
        ...(active_id ? { active_id } : { is_use_red: useVouchers.value || vouchers === 'only' ? 1 : 0 }),
        ...(remark && { mark: mark.value }),
        ...(location && { lat: place.value?.lat ?? '', lng: place.value?.lng ?? '' }),
      }
    },
  })
}

export type Bill = ReturnType<typeof useBill>
