import { reactive } from 'vue'
import type { CardType } from '@/api/gifts'
import { msg } from '@/corvex'
import { useOnce } from '@/ui/forms/once'
import { whileLoading } from '@/platform/feedback'
import { onShow } from '@/platform/page'
import { call, isLost, ok } from '@/platform/request'
import { playSound } from '@/platform/sounds'
import { refreshUser, user, userinfo } from '@/store/user'

/** The gift cards that pay a part of some bills, by the numbers under which they are claimed. */
export const giftCards = [
  {
    account: 'mobile_recharge_price',
    name: '话费礼金卡',
    line: '每次充话费自动抵扣',
    log: 'POST /corvex.user/mobileRechargeLog',
    icon: 'i-fluent-emoji-flat-mobile-phone',
  },
  {
    account: 'czb_price',
    name: '加油礼金卡',
    line: '每次加油自动优惠抵扣',
    log: 'POST /corvex.user/fuelUpLog',
    icon: 'i-fluent-emoji-flat-fuel-pump',
  },
  {
    account: 'power_price',
    name: '电费礼金卡',
    line: '每次交电费自动抵扣',
    log: 'POST /corvex.user/powerLog',
    icon: 'i-fluent-emoji-flat-high-voltage',
    sound: true,
  },
] as const

/** Claims a gift card. Where the answer got lost, its balance tells whether it has come all the same. */
export async function claimCard(type: CardType, invite_code?: string) {
  const { account } = giftCards[type]
  const before = Number(userinfo()?.[account])
  const reply = await whileLoading('领取中', call('POST /index/receivePrice', { type, invite_code }))
  const hasCome = reply.code === 1 || (isLost(reply) && Number((await refreshUser())?.[account]) > before)
  return { reply, hasCome }
}

/**
 * The user's gift card of a type, up to date with the server at every visit. Whoever has nothing left on it is offered one
 * at first, by `<GiftCardOffer :card />` on the page. With `waits`, the page says when to ask the server: `card.refresh()`.
 */
export function useGiftCard(type: CardType, { waits = false } = {}) {
  const { account, ...about } = giftCards[type]

  const [claim, claiming] = useOnce(async () => {
    const { reply, hasCome } = await claimCard(type)
    if ('sound' in about) playSound('coupon')
    if (hasCome) {
      msg(reply.msg || '领取成功')
      card.isOffered = false
    } else ok(reply)
    // It may have been claimed in another tab.
    void card.refresh()
  })

  const card = reactive({
    ...about,
    balance: userinfo()?.[account],
    isOffered: false,
    claim,
    claiming,

    /** A missing balance says nothing; an empty one is none. */
    isEmpty: () => card.balance !== undefined && Number(card.balance) === 0,
    offer: (isOffered: boolean) => void (card.isOffered = isOffered),

    async refresh(offers = true) {
      // The server would lead a guest to the login.
      if (!user.isLogin) return
      const record = await refreshUser()
      if (!record) return
      isKnown = true
      card.balance = record[account]
      card.isOffered = card.isEmpty() && (offers || card.isOffered)
    },
  })

  // Banners lead to a page where it can be claimed as well. One offer is enough.
  let isKnown = false
  onShow(() => isKnown && card.refresh(false))
  if (!waits) void card.refresh()
  return card
}

export type GiftCard = ReturnType<typeof useGiftCard>
