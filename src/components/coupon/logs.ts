import { useMember } from '@/components/user/member'
import { usePagedList } from '@/ui/lists/paged'
import { onVisit } from '@/platform/page'
import { call } from '@/platform/request'

/** Coupons that pay like money, each with its balance in the user record. */
export const currencies = {
  common: {
    name: '联盟券',
    icon: 'i-fluent-emoji-flat-handshake',
    balance: 'common_coupon',
    logs: 'POST /user/commonCouponLogs',
  },
  free: {
    name: '免费券',
    icon: 'i-fluent-emoji-flat-wrapped-gift',
    balance: 'free_coupon',
    logs: 'POST /user/freeCouponLogs',
  },
} as const

export type Currency = keyof typeof currencies

/** The purchases that brought or took them. */
export const useCouponLogs = (currency: Currency) =>
  usePagedList(page => call(currencies[currency].logs, { page }))

/** The user record with the balances. They belong to the entries: coming back renews both. */
export function useBalances(refreshLogs: () => unknown) {
  const { userinfo, refresh } = useMember()
  onVisit(() => {
    void refreshLogs()
    void refresh()
  })
  return userinfo
}
