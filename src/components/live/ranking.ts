import { shallowRef } from 'vue'
import type { Giver } from '@/api/live'
import { call } from '@/platform/request'

/** Who has given most in a live room. Nobody is known until `rank` has asked. */
export function useRanking() {
  const givers = shallowRef<Giver[]>([])

  async function rank(live_id: number) {
    const reply = await call('GET /live/giftRanking', { live_id })
    if (reply.code === 1) givers.value = reply.data.ranking
    return reply
  }
  return { givers, rank }
}
