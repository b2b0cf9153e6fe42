import { onUnmounted, reactive, ref, shallowRef } from 'vue'
import type { LiveFrame } from '@/api/frames'
import type { Foreshow, Live, Stage, Start } from '@/api/live'
import { joinGroup, leaveGroup, tab } from '@/components/live/group'
import { isAbout } from '@/components/live/messages'
import { back } from '@/corvex'
import { ask, notify, toast, whileLoading } from '@/platform/feedback'
import { listen } from '@/platform/events'
import { onLeave, onUnload, useOnTop, usePage, whileShown } from '@/platform/page'
import { relaunch } from '@/platform/pages'
import { call, ok } from '@/platform/request'
import { wait } from '@/platform/wait'
import type { Camera } from './camera'
import { gateOf } from './gate'
import { usePusher } from './pusher'
import type { Wish } from './start'

/** How long a stream may take to arrive, and how often a broken one is looked after, in ms. */
const [patience, pause] = [10_000, 1500]

/** A broadcast as its anchor has it in hand, from the preparation to the end. */
export function useAnchor(camera: Camera, onFrame: (frame: LiveFrame) => void, foreshow?: Foreshow) {
  const { query } = usePage<'from' | 'pushurl' | 'state'>()
  const onTop = useOnTop()
  const state = ref(query.state === '1' ? 1 : 0)
  const room = shallowRef<Live>()
  const counts = reactive({ online: 0, like: 0 })
  const shop = shallowRef<Partial<Stage>>({ shopname: foreshow?.shopname ?? '直播正在准备中' })
  /** Viewers have no picture: the same can be begun again. */
  const stalled = shallowRef<{ fault: 'stalled' | 'paused'; wish: Start }>()

  let round = 0
  let arrive: (() => void) | undefined
  /** Viewers have had a picture. */
  let isSeen = false
  let isOver = false

  const pusher = usePusher(camera, { lost: mend, refused: () => void replaced() })

  async function begin(wish: Start, mine: number) {
    const reply = await call('POST /corvex/live/startLive2', { ...wish, tab })
    if (mine !== round || !ok(reply)) return false
    const { pushurl, ...begun } = reply.data
    room.value = begun
    state.value = 1
    const arrival = new Promise<void>(resolve => (arrive = resolve))
    await pusher.start(gateOf(pushurl, query.pushurl))
    await arrival
    isSeen = true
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
      isSeen = false
      pusher.stop()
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
    await wait(pause)
    if (onTop()) back()
    return true
  }

  const whole = (wish: Wish): Start => ({
    ...wish,
    from: query.from ?? '',
    live_id: String(foreshow?.id ?? ''),
  })
  const start = (wish: Wish) => (wish.type === 2 ? announce(whole(wish)) : goLive(whole(wish)))

  /** The page was loaded anew in the middle of it. Nobody is on camera again before they say so. */
  async function comeBack(wish: Wish) {
    state.value = 1
    stalled.value = { fault: 'paused', wish: whole(wish) }
    if (await hasEnded()) void finish()
  }

  async function hasEnded() {
    const reply = await call('GET /corvex.live/detail', { liveid: String(room.value!.id) })
    return reply.code === 1 && reply.data.state === 2 && onTop()
  }

  /** Looks after a stream that has broken, until it flows again or the page hides. */
  let mending: ReturnType<typeof setInterval> | undefined
  function mend() {
    if (mending || isOver || !isSeen) return
    mending = setInterval(async () => {
      if (await pusher.resume()) rest()
      else if (mending) toast('网络状态不佳', { icon: 'error' })
    }, pause)
  }
  function rest() {
    clearInterval(mending)
    mending = undefined
  }

  /** The server takes no more: the room was ended, or begun anew on another phone. */
  async function replaced() {
    rest()
    pusher.stop()
    if (await hasEnded()) return finish()
    if (isOver || !onTop()) return
    isOver = true
    await notify('直播已在另一台设备上继续')
    if (onTop()) back()
  }

  function hear(frame: LiveFrame) {
    onFrame(frame)
    if (!isAbout(frame, room.value)) return
    if (frame.message.type === 'publish') arrive?.()
    if (frame.message.type === 'publish_done') mend()
    Object.assign(counts, { online: frame.online, like: frame.like })
  }

  /** Opens the camera, and goes on with what had begun. */
  async function show() {
    const { liveid } = room.value ?? {}
    await Promise.all([camera.open(), liveid && joinGroup(liveid)])
    if (isShown && !stalled.value) await pusher.resume()
  }
  let isShown = false
  whileShown(() => {
    isShown = true
    const deafen = listen('onLiveMessage', hear)
    void show()
    return () => {
      isShown = false
      deafen()
      rest()
      pusher.pause()
      camera.close()
      if (room.value && state.value === 1) void leaveGroup(room.value.liveid, '')
    }
  })

  /** For who has let the camera in at last, or hung up. */
  function reopen() {
    pusher.pause()
    camera.close()
    return show()
  }

  async function finish() {
    if (isOver) return
    isOver = true
    round++
    if (!room.value) return back()
    // Whoever reads that it is over isn't seen or heard any more.
    pusher.stop()
    await notify('直播已关闭')
    await relaunch(`/pages/page/end_live?id=${room.value.id}`)
    // Without a network the page may not have come.
    isOver = !onTop()
  }
  onLeave(async () => (await ask('返回将会关闭直播，确认返回?')) && finish())

  onUnload(() => {
    if (room.value && state.value === 1) void leaveGroup(room.value.liveid, 'rtmp')
  })
  onUnmounted(() => {
    isOver = true
    round++
  })

  const say = (message: string) =>
    call('GET /corvex/live/send', { message, group: room.value!.liveid }).then(reply => ok(reply))

  function praise() {
    counts.like++
    void call('GET /corvex/live/like', { id: String(room.value!.id) })
  }

  return {
    ...{ state, room, counts, shop, stalled },
    ...{ start, goLive, comeBack, reopen, finish, say, praise },
  }
}
