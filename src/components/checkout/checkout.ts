import { computed, reactive, ref, type Ref, toRef } from 'vue'
import type { AddressDraft } from '@/api/address'
import type { CheckoutAddress, CheckoutShop, CheckoutTotals } from '@/api/order'
import { freeShop, ownShop } from '@/api/shop'
import { saveAddress } from '@/components/address/book'
import { to } from '@/corvex'
import { bcadd } from '@/corvex/sums'
import { useDraft } from '@/ui/forms/draft'
import { faultOf, type Fault } from '@/ui/lists/load'
import { onShow, useOnTop } from '@/platform/page'
import { ok } from '@/platform/request'
import { refreshUser, userinfo } from '@/store/user'
import { useSifting } from './sifting'
import type { Choices, Terms } from './terms'

const unpriced = () => ({
  token: '',
  address: {} as Partial<CheckoutAddress>,
  shops: [] as CheckoutShop[],
  totals: { allnum: 1, allsub: 0, use_redpacket: '0.00', use_coupons: '0.00' } as CheckoutTotals,
  /** Why there is no price, or none any more. */
  fault: undefined as Fault | undefined,
  /** There is none without an address, or without another one. */
  lacksAddress: false,
})

const deductions = ['is_use_red', 'is_use_vouchers', 'is_use_free_coupon'] as const

export type Priced = ReturnType<typeof unpriced>
export type Checkout = ReturnType<typeof useCheckout>

/**
 * What is about to be bought. The server prices it anew whenever something changes that the price depends on. `typed` is what
 * the page asks for besides.
 */
export function useCheckout(terms: Terms, typed: Ref[] = []) {
  const wish = reactive({
    choices: {
      type: 0,
      is_use_red: 0,
      is_use_vouchers: 0,
      is_use_free_coupon: 0,
      ...terms.start,
    } as Choices,
    /** What the shopper writes to each shop. */
    notes: {} as Record<number, string>,
  })
  const priced = reactive({
    ...unpriced(),
    busy: false,
    /** Where it is to go as soon as that has a price. */
    picked: undefined as CheckoutAddress | undefined,
  })
  // After a reload it goes nowhere else, and costs no more.
  const places = (['address', 'picked'] as const).map(name => toRef(priced, name))
  useDraft([toRef(wish, 'choices'), toRef(wish, 'notes'), ...places, ...typed])
  const { choices, notes } = wish

  /** With what the shopper has in vouchers and coupons. Orders change it, and the badges as well. */
  const user = ref(userinfo())
  const renewUser = async () => (user.value = (await refreshUser()) ?? user.value)
  onShow(renewUser)

  let question = 0
  /** What the prices that stand there were asked for. */
  let known = { ...choices }

  /** Gives the refusal, if it is one. An answer to an older question is dropped. */
  async function price(address_id = (priced.picked ?? priced.address).id || undefined) {
    const mine = ++question
    const asked = { ...choices }
    priced.busy = true
    const reply = await terms.price(choices, address_id)
    if (mine !== question) return
    priced.busy = false
    priced.fault = reply.code === 1 ? undefined : faultOf(reply)
    if (reply.code !== 1) return reply
    priced.picked = undefined
    known = asked
    const { token, addressData, orderData } = reply.data
    const { lists: shops, statis: totals } = orderData
    Object.assign(priced, { token, address: addressData ?? {}, shops, totals })
  }

  const onTop = useOnTop()
  const sift = useSifting(terms, priced, () => load())

  /** What can't be priced lacks an address, or one that can be reached. A choice stands only with its price. */
  async function load(address_id?: number, chosen?: CheckoutAddress): Promise<boolean> {
    if (chosen) priced.picked = chosen
    const { picked } = priced
    const refusal = await price(address_id)
    if (!refusal) return true
    const refused = question
    priced.busy = refusal.code === 0
    // The rest goes to the address that was chosen, too.
    const isPriced = refusal.code === 0 ? await sift() : undefined
    if (isPriced !== undefined) return isPriced
    // Something else has been chosen meanwhile.
    if (refused !== question) return true
    priced.busy = false
    priced.picked = undefined
    ok(refusal)
    // What was ticked may no longer pay for anything, and without a price nobody can take it back.
    const ticked = deductions.filter(name => choices[name] && !terms.start?.[name])
    if (refusal.code === 0 && !priced.shops.length && ticked.length) {
      for (const name of ticked) choices[name] = 0
      return load(address_id, picked)
    }
    Object.assign(choices, known)
    const address = terms.addressFor(refusal)
    if (address) {
      Object.assign(priced, unpriced(), { fault: priced.fault, lacksAddress: true })
      setTimeout(() => onTop() && refused === question && to(address), 1000)
    }
    return false
  }

  /** After a refusal, which may be about goods, prices or vouchers. */
  async function renew() {
    const isPriced = await sift()
    await Promise.all([isPriced === undefined && price(), renewUser()])
  }

  function choose(choice: Partial<typeof choices>) {
    Object.assign(choices, choice)
    return load()
  }

  /** Takes back what no longer pays for anything: the price stands without it, also when it can't be asked for. */
  function drop(choice: Partial<typeof choices>) {
    Object.assign(choices, choice)
    Object.assign(known, choice)
    void load()
  }

  async function addAddress(draft: AddressDraft) {
    const saved = await saveAddress(draft)
    if (saved) void load(saved.id, saved)
    return saved
  }

  return {
    terms,
    choices,
    notes,
    priced,
    user,
    renewUser,
    renew,
    load,
    choose,
    drop,
    addAddress,
    ...sumsOf(priced),
  }
}

/** Over all shops together. */
function sumsOf(priced: Priced) {
  const sum = (amount: (shop: CheckoutShop) => string) =>
    computed(() => priced.shops.reduce((sum, shop) => bcadd(sum, amount(shop)), '0'))
  const sells = (shop: number) => computed(() => priced.shops.some(({ shop_id }) => shop_id === shop))
  return {
    goodsPrice: sum(shop => shop.order_price),
    freightPrice: sum(shop => shop.freight.price),
    discountPrice: sum(shop => shop.discount_price ?? '0'),
    isFree: sells(freeShop),
    isSelf: sells(ownShop),
  }
}
