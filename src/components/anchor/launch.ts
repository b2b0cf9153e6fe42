import { ref, shallowRef } from 'vue'
import type { Foreshow, Live, Start } from '@/api/live'
import { tab } from '@/components/live/group'
import { back } from '@/corvex'
import { toast, whileLoading } from '@/platform/feedback'
import { useOnTop, usePage } from '@/platform/page'
import { call, ok } from '@/platform/request'
import { wait } from '@/platform/wait'
import { gateOf } from './gate'
import type { Wish } from './start'
import type { Stream } from './stream'

/** How long a stream may take to arrive, in ms. */
const patience = 10_000

/** Begins a live room with what its anchor has filled in, or announces it. */
export function useLaunch(stream: Stream, foreshow?: Foreshow) {
  const { query } = usePage<'from' | 'pushurl' | 'state'>()
  const onTop = useOnTop()
  const state = ref(query.state === '1' ? 1 : 0)
  const room = shallowRef<Live>()
  /** Viewers have no picture: the same can be begun again. */
  const stalled = shallowRef<{ fault: 'stalled' | 'paused'; wish: Start }>()
  let round = 0

  async function begin(wish: Start, mine: number) {
    const reply = await call('POST /corvex/live/startLive2', { ...wish, tab })
    if (mine !== round || !ok(reply)) return false
    const { pushurl, ...begun } = reply.data
    room.value = begun
    state.value = 1
    await stream.begin(gateOf(pushurl, query.pushurl))
    return true
  }

  /** Tells whether viewers have a picture. */
  async function goLive(wish: Start) {
    const mine = ++round
    stalled.value = undefined
    const late = wait(patience).then(() => 'late' as const)
    const outcome = await whileLoading('直播启动中', Promise.race([begin(wish, mine), late]))
    if (mine !== round) return false
    if (outcome === 'late') {
      round++
      stream.stop()
      toast('API直播回调超时', { icon: 'error' })
      console.warn(
        'API直播回调超时：请检查、1.推流地址是否正确，2.直播是否回调到API服务器，3.检查IM是否正常启动',
      )
    }
    if (outcome !== true && room.value) stalled.value = { fault: 'stalled', wish }
    return outcome === true
  }

  async function announce(wish: Start) {
    const reply = await whileLoading('直播启动中', call('POST /corvex/live/startLive2', { ...wish, tab }))
    if (!ok(reply)) return false
    toast('发布预告成功')
    await wait(1500)
    if (onTop()) back()
    return true
  }

  const whole = (wish: Wish): Start => ({
    ...wish,
    from: query.from ?? '',
    live_id: String(foreshow?.id ?? ''),
  })

  return {
    state,
    room,
    stalled,
    goLive,
    start: (wish: Wish) => (wish.type === 2 ? announce(whole(wish)) : goLive(whole(wish))),
    /** Goes on once the anchor says so. */
    holdOn(wish: Wish) {
      state.value = 1
      stalled.value = { fault: 'paused', wish: whole(wish) }
    },
    /** Nothing comes of what has begun, and nobody is told. */
    giveUp: () => void round++,
  }
}
