import { computed, reactive, ref, watch } from 'vue'
import type { BillType } from '@/api/bills'
import { msg } from '@/corvex'
import { mapReply, ok } from '@/platform/request'
import { type Load, useLoad } from '@/ui/lists/load'
import { billKinds, type BillOffer } from './kinds'

/** The amounts that can be paid, which one is chosen, and what it costs with the gift card or without. */
export function useBillOffer(type: BillType) {
  const kind = billKinds[type]
  /** The amount stays when the choice is given up. */
  const choice = ref({ id: '', isChosen: true, withCard: true })
  const offer: Load<BillOffer & { withCard: boolean }> = useLoad(ask, { waits: true })

  async function ask() {
    const { withCard } = choice.value
    const reply = await mapReply(kind.ask(withCard ? 1 : 0), answer => ({ ...answer, withCard }))
    // Prices that stand there stay, and people should know why.
    if (offer.data) ok(reply)
    return reply
  }

  /** The card pays its part where the prices that stand there say so. */
  const withCard = computed(() => offer.data?.withCard ?? choice.value.withCard)
  const last = computed(() => offer.data?.choices.find(({ id }) => id === choice.value.id))
  watch(
    () => offer.data?.choices,
    (choices = []) => {
      if (last.value || !choices[0]) return
      if (choice.value.id) msg(`所选金额已下架，已为您选择￥${choices[0].amount}`, 4000)
      Object.assign(choice.value, { id: choices[0].id, isChosen: true })
    },
  )

  const isReduced = computed(() => withCard.value && choice.value.isChosen)
  const price = computed(() => last.value?.[isReduced.value ? 'price' : kind.plain])

  const bill = reactive({
    offer,
    load: offer.load,
    withCard,
    choice,
    last,
    price,
    /** What the card saves, if it does. */
    saved: computed(() => (isReduced.value && Number(last.value?.saving) ? last.value!.saving : undefined)),
    isChosen: (id: string) => choice.value.isChosen && id === choice.value.id,
    choose: (id: string) => Object.assign(choice.value, { id, isChosen: !bill.isChosen(id) }),
    turnCard() {
      choice.value.withCard = !withCard.value
      return offer.load()
    },
  })
  return bill
}

export type BillOfferState = ReturnType<typeof useBillOffer>
