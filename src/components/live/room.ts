import { computed, ref } from 'vue'
import type { LiveFrame } from '@/api/frames'
import type { Room } from '@/api/live'
import { askFollowed, useSameFollow } from '@/components/favourites/favourites'
import { useInvited } from '@/components/share/invited'
import { listen } from '@/platform/events'
import { onHide, usePage, whileShown } from '@/platform/page'
import { replacePage } from '@/platform/pages'
import { call, isLost, mapReply, ok } from '@/platform/request'
import { user } from '@/store/user'
import { useSwitch } from '@/ui/forms/switch'
import { faultOf, type Fault, sinceNow } from '@/ui/lists/load'
import { joinGroup, leaveGroup, sayTo } from './group'
import { isAbout } from './messages'

/**
 * A live room as its page shows it, and what viewers do there. They are in its group, and hear what happens, from each
 * show of the page to the next hide.
 */
export function useRoom(onFrame: (frame: LiveFrame) => void) {
  const { query } = usePage<'id'>()
  const id = query.id ?? ''
  const room = ref<Room>()
  /** How many watch: only frames tell. */
  const online = ref<number>()
  const like = ref(0)
  const fault = ref<Fault>()
  /** It wants a password first. */
  const locked = ref(false)
  const state = computed(() => room.value?.state ?? 0)
  const playUrl = computed(() => {
    if (state.value === 2) return room.value!.recordurl
    return state.value === 1 ? (room.value!.liveurl.split(',')[3] ?? '') : ''
  })

  /** The group that was joined. */
  let group: Room['liveid'] = ''
  let visit = 0

  async function load() {
    const mine = ++visit
    fault.value = undefined
    const isChanged = sinceNow(() => room.value)
    const reply = await call('GET /corvex/live/play', { id })
    if (mine !== visit) return
    // Who comes back may follow the anchor, or hear of other goods, before the answer is there.
    if (isChanged()) return load()
    locked.value = reply.code !== 1 && reply.data?.locked === true
    if (reply.code !== 1) {
      if (!isLost(reply)) room.value = undefined
      if (!room.value) fault.value = { ...faultOf(reply), ...(locked.value && { again: true }) }
      return
    }
    room.value = reply.data
    like.value = reply.data.like
    group = reply.data.liveid
    void joinGroup(group).then(lookAgain)
  }

  /** It is announced, or about to begin. */
  const isAhead = () => [0, 5].includes(room.value?.state ?? -1)

  const showEnd = () => replacePage(`/pages/page/end_live?id=${room.value!.id}`)

  /** It may have begun or ended while they couldn't hear it. */
  async function lookAgain() {
    if (!isAhead() && state.value !== 1) return
    const reply = await call('GET /corvex.live/detail', { liveid: id })
    if (!group || reply.code !== 1) return
    if (isAhead() && [1, 2].includes(reply.data.state)) void load()
    if (state.value === 1 && reply.data.state === 2) void showEnd()
  }

  function leave() {
    visit++
    if (group) void leaveGroup(group, 'play')
    group = ''
  }

  useInvited(load, { everyVisit: true })
  onHide(leave)

  function hear(frame: LiveFrame) {
    onFrame(frame)
    if (!room.value || !isAbout(frame, room.value)) return
    if (frame.message.type === 'end') return void showEnd()
    if (isAhead()) return void (frame.message.type === 'publish' && load())
    if (frame.message.type === 'update' && state.value === 1)
      room.value.goods = frame.message.data as Room['goods']
    online.value = frame.online
    like.value = frame.like
  }
  whileShown(() => listen('onLiveMessage', hear))
  // Whoever came while the network was away comes in now.
  whileShown(() => listen('reached', () => void (user.isLogin && (group ? lookAgain() : load()))))
  whileShown(() => listen('greeted', lookAgain))

  const say = (message: string) => sayTo(room.value!.liveid, message)
  const seek = (goods_index: number) =>
    call('GET /corvex/live/seek', { group: room.value!.liveid, goods_index }).then(reply => ok(reply))

  function praise() {
    like.value++
    void call('GET /corvex/live/like', { id })
  }

  const user_no = () => room.value?.find_shop_user.user_no ?? ''
  const isFollowed = () => room.value?.isFollow ?? false
  const follow = useSwitch(
    isFollowed,
    useSameFollow(user_no, isFollowed, on => room.value && (room.value.isFollow = on)),
    () =>
      mapReply(
        call('GET /corvex/live/follow', { user_no: user_no(), group: room.value!.liveid }),
        () => true,
      ),
    () => askFollowed(user_no()),
  )

  return { id, room, state, playUrl, online, like, fault, locked, load, say, seek, praise, follow }
}
