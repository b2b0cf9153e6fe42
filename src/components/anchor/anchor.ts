import { onUnmounted, reactive, type ShallowRef, shallowRef } from 'vue'
import type { LiveFrame } from '@/api/frames'
import type { Foreshow, Live, Stage } from '@/api/live'
import { joinGroup, leaveGroup, sayTo } from '@/components/live/group'
import { isAbout } from '@/components/live/messages'
import { back } from '@/corvex'
import { ask, notify } from '@/platform/feedback'
import { listen } from '@/platform/events'
import { onLeave, onUnload, useOnTop, whileShown } from '@/platform/page'
import { relaunch } from '@/platform/pages'
import { call } from '@/platform/request'
import type { Camera } from './camera'
import { useLaunch } from './launch'
import type { Wish } from './start'
import { useStream } from './stream'

/** A broadcast as its anchor has it in hand, from the preparation to the end. */
export function useAnchor(camera: Camera, onFrame: (frame: LiveFrame) => void, foreshow?: Foreshow) {
  const onTop = useOnTop()
  const shop = shallowRef<Partial<Stage>>({ shopname: foreshow?.shopname ?? '直播正在准备中' })
  const stream = useStream(camera, () => void replaced())
  const { state, room, stalled, start, goLive, holdOn, giveUp } = useLaunch(stream, foreshow)
  const { counts, say, praise } = useViewers(room)
  let isOver = false

  /** The page was loaded anew in the middle of it. Nobody is on camera again before they say so. */
  async function comeBack(wish: Wish) {
    holdOn(wish)
    if (await hasEnded()) void finish()
  }

  async function hasEnded() {
    const reply = await call('GET /corvex.live/detail', { liveid: String(room.value!.id) })
    return reply.code === 1 && reply.data.state === 2 && onTop()
  }

  /** The server takes no more: the room was ended, or begun anew on another phone. */
  async function replaced() {
    stream.rest()
    stream.stop()
    if (await hasEnded()) return finish()
    if (isOver || !onTop()) return
    isOver = true
    await notify('直播已在另一台设备上继续')
    if (onTop()) back()
  }

  function hear(frame: LiveFrame) {
    onFrame(frame)
    if (!isAbout(frame, room.value)) return
    if (frame.message.type === 'publish') stream.arrived()
    if (frame.message.type === 'publish_done') stream.mend()
    Object.assign(counts, { online: frame.online, like: frame.like })
  }

  /** Opens the camera, and goes on with what had begun. */
  async function show() {
    const { liveid } = room.value ?? {}
    await Promise.all([camera.open(), liveid && joinGroup(liveid)])
    if (isShown && !stalled.value) await stream.resume()
  }
  let isShown = false
  whileShown(() => {
    isShown = true
    const deafen = listen('onLiveMessage', hear)
    void show()
    return () => {
      isShown = false
      deafen()
      stream.rest()
      stream.pause()
      camera.close()
      if (room.value && state.value === 1) void leaveGroup(room.value.liveid, '')
    }
  })

  /** For who has let the camera in at last, or hung up. */
  function reopen() {
    stream.pause()
    camera.close()
    return show()
  }

  async function finish() {
    if (isOver) return
    isOver = true
    giveUp()
    if (!room.value) return back()
    // Whoever reads that it is over isn't seen or heard any more.
    stream.stop()
    await notify('直播已关闭')
    await relaunch(`/pages/page/end_live?id=${room.value.id}&own=1`)
    // Without a network the page may not have come.
    isOver = !onTop()
  }
  onLeave(async () => (await ask('返回将会关闭直播，确认返回?')) && finish())

  onUnload(() => {
    if (room.value && state.value === 1) void leaveGroup(room.value.liveid, 'rtmp')
  })
  onUnmounted(() => {
    isOver = true
    giveUp()
  })

  return { state, room, counts, shop, stalled, start, goLive, comeBack, reopen, finish, say, praise }
}

/** Who watches, and what they are told. */
function useViewers(room: ShallowRef<Live | undefined>) {
  const counts = reactive<{ /** Missing until a frame tells. */ online?: number; like: number }>({ like: 0 })

  const say = (message: string) => sayTo(room.value!.liveid, message)

  function praise() {
    counts.like++
    void call('GET /corvex/live/like', { id: String(room.value!.id) })
  }
  return { counts, say, praise }
}
