import { computed, ref, shallowRef, watch } from 'vue'
import type { Gift, Giver, Room } from '@/api/live'
import { msg } from '@/corvex'
import { useOnTop } from '@/platform/page'
import { call, mapReply, ok } from '@/platform/request'
import { storage } from '@/platform/storage'
import { surely } from '@/ui/forms/surely'
import { useCoins } from './coins'

type Panel = 'gifts' | 'ranking' | 'packs' | 'amount' | 'warning'

/** What viewers can give in a live room and how they get coins for it. One panel is open at a time. */
export function useGiving(room: () => Room | undefined) {
  const onTop = useOnTop()
  const { balance, refresh, buy } = useCoins()
  const gifts = shallowRef<Gift[]>([])
  const givers = shallowRef<Giver[]>([])
  const panel = ref<Panel>()

  /** A switch of the panel, for `v-model`. */
  const opens = (name: Panel) =>
    computed({
      get: () => panel.value === name,
      set: open => (open || panel.value === name) && (panel.value = open ? name : undefined),
    })

  watch(panel, (_, before) => before === 'gifts' && refresh())

  async function load() {
    void refresh()
    const reply = await call('GET /live/gift', {})
    if (reply.code === 1) gifts.value = reply.data
  }

  async function choose() {
    if (!storage.get('sure_send')) return (panel.value = 'warning')
    await refresh()
    if (onTop()) panel.value = 'gifts'
  }

  function accept() {
    storage.set('sure_send', true)
    panel.value = 'gifts'
  }

  async function rank() {
    const reply = await call('GET /live/giftRanking', { live_id: room()!.id })
    if (reply.code === 1) givers.value = reply.data.ranking
    return reply
  }

  const showRanking = async () => ok(await rank()) && onTop() && (panel.value = 'ranking')

  /** Grows with each gift. */
  const spent = () => mapReply(call('GET /live/getBalance', {}), ({ balance }) => -balance)

  async function give({ id: gift_id, send_num: quantity }: Gift & { send_num: number }) {
    const gift = { live_id: room()!.liveid, gift_id, quantity }
    const done = await surely('POST /corvex.live/sendGift', gift, spent)
    if (done) msg(done.msg || '赠送成功')
    void refresh()
    void rank()
  }

  return { balance, buy, gifts, givers, panel, opens, load, choose, accept, showRanking, give }
}

export type Giving = ReturnType<typeof useGiving>
