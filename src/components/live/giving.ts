import { computed, ref, watch } from 'vue'
import type { Gift, Room } from '@/api/live'
import { msg } from '@/corvex'
import { tellLost } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { call, isLost, ok } from '@/platform/request'
import { storage } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { useLoad } from '@/ui/lists/load'
import { useCoins } from './coins'
import { useRanking } from './ranking'

type Panel = 'gifts' | 'ranking' | 'packs' | 'amount' | 'warning'

/** What viewers can give in a live room and how they get coins for it. One panel is open at a time. */
export function useGiving(room: () => Room | undefined) {
  const onTop = useOnTop()
  /** A late answer opens nothing over what is open by now. */
  const isFree = () => onTop() && !panel.value
  const { balance, isArriving, refresh, buy } = useCoins()
  const gifts = useLoad(() => call('GET /live/gift', {}), { waits: true })
  const { givers, rank } = useRanking()
  const panel = ref<Panel>()

  /** A switch of the panel, for `v-model`. */
  const opens = (name: Panel) =>
    computed({
      get: () => panel.value === name,
      set: open => (open || panel.value === name) && (panel.value = open ? name : undefined),
    })

  watch(panel, (_, before) => before === 'gifts' && refresh())

  function load() {
    void refresh()
    void gifts.load()
  }

  /** Nobody knows whether the last gift was given. */
  let isUnsure = false

  async function choose() {
    if (!storage.get('sure_send')) return (panel.value = 'warning')
    const isKnown = await refresh()
    // The balance from before it would say that it wasn't, and people would give it twice.
    if (isUnsure && !isKnown) return tellLost()
    isUnsure = false
    if (isFree()) panel.value = 'gifts'
  }

  function accept() {
    storage.set('sure_send', true)
    panel.value = 'gifts'
  }

  const showRanking = async () => ok(await rank(room()!.id)) && isFree() && (panel.value = 'ranking')

  async function give({ id: gift_id, price, send_num: quantity }: Gift & { send_num: number }) {
    const before = balance.value
    const { id, liveid: live_id } = room()!
    isUnsure = true
    const reply = await call('POST /corvex.live/sendGift', { live_id, gift_id, quantity })
    isUnsure = isLost(reply)
    if (!isUnsure) {
      if (ok(reply)) msg(reply.msg)
      void refresh()
    } else {
      // The server may still be at it. Then the balance tells.
      await wait(1000)
      isUnsure = !(await refresh())
      if (isUnsure || before === undefined) msg('网络不给力，礼物可能已送出，请先看余额')
      else if (before - balance.value! >= price * quantity) msg('赠送成功')
      else ok(reply)
    }
    void rank(id)
  }

  return { balance, isArriving, buy, gifts, givers, panel, opens, load, choose, accept, showRanking, give }
}

export type Giving = ReturnType<typeof useGiving>
