import { computed, reactive, ref, watch } from 'vue'
import { mapReply, ok } from '@/platform/request'
import { type Load, useLoad } from '@/ui/lists/load'
import { type BillChoice, billKinds, type BillOffer, type BillType } from './kinds'

/** The amounts that can be paid, which one is chosen, and what it costs with the gift card or without. */
export function useBillOffer(type: BillType) {
  const kind = billKinds[type]
  let wantsCard = true
  const offer: Load<BillOffer & { withCard: boolean }> = useLoad(ask, { waits: true })

  async function ask() {
    const withCard = wantsCard
    const reply = await mapReply(kind.ask(withCard ? 1 : 0), answer => ({ ...answer, withCard }))
    // Prices that stand there stay, and people should know why.
    if (offer.data) ok(reply)
    return reply
  }

  /** The card pays its part where the prices that stand there say so. */
  const withCard = computed(() => offer.data?.withCard ?? true)
  /** The place of the chosen amount, or -1. */
  const status = ref(0)
  /** It stays when the choice is given up. */
  const last = ref<BillChoice>()
  watch([() => offer.data, status], () => (last.value = offer.data?.choices[status.value] ?? last.value))

  const isReduced = computed(() => withCard.value && status.value >= 0)
  const price = computed(() => {
    if (!last.value) return isReduced.value ? kind.sample : '0'
    return last.value[isReduced.value ? 'price' : kind.plain]
  })

  return reactive({
    offer,
    load: offer.load,
    withCard,
    status,
    last,
    price,
    /** What the card saves, if it does. */
    saved: computed(() => (isReduced.value && Number(last.value?.saving) ? last.value!.saving : undefined)),
    choose: (index: number) => void (status.value = index === status.value ? -1 : index),
    turnCard() {
      wantsCard = !withCard.value
      return offer.load()
    },
  })
}

export type BillOfferState = ReturnType<typeof useBillOffer>
