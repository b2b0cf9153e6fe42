import { computed, reactive, ref, watch } from 'vue'
import type { PayoutFrame } from '@/api/frames'
import { listen } from '@/platform/events'
import { call } from '@/platform/request'
import { user } from '@/store/user'

export type Payout = PayoutFrame['message']

/** The kinds that are told of, the last one on top. */
const kinds = ['czb', 'czb_pid', 'mobile', 'mobile_pid'] as const

const held = reactive<Partial<Record<Payout['type'], Payout>>>({})
const shown = computed(() => kinds.flatMap(kind => held[kind] ?? []))
/** Those that were just confirmed. */
const tips = ref<Payout[]>([])
const used = ref(false)

// The gateway tells each of them once, whichever page is open, and home may open later.
listen('getredis', ({ message }) => {
  if (!kinds.some(kind => kind === message?.type)) return
  held[message.type] = message
  used.value = true
})
watch(
  () => user.id,
  () => kinds.forEach(kind => delete held[kind]),
)

async function drop(payout: Payout) {
  const { code, told } = await call('POST /index/delRedis', { type: payout.type })
  // A newer one has still to be told of.
  if (code !== undefined && !told && held[payout.type] === payout) delete held[payout.type]
}

function confirm(payout: Payout) {
  tips.value = [...tips.value.filter(({ type }) => type !== payout.type), payout]
  setTimeout(() => (tips.value = tips.value.filter(tip => tip !== payout)), 3500)
  return drop(payout)
}

/** Money that has been paid out to the user. A newer notice takes the place of an older one of its kind. */
export const payouts = reactive({ shown, tips, used, confirm, drop })
