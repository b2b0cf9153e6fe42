import { ref } from 'vue'
import { auth } from '@/corvex'
import { listen } from '@/platform/events'
import { onPullDownRefresh, onVisit, whileShown } from '@/platform/page'
import { call, ok } from '@/platform/request'
import { statistics } from '@/store/statistics'
import { refreshOrders } from '@/store/user'
import { useTodays } from '@/ui/lists/todays'
import { useMember } from './member'
import { useServiceCount } from './serviceCount'

/** What a user centre shows besides the counters of the store. Nothing is asked for while nobody is signed in. */
export function useCentre() {
  const { userinfo, refresh } = useMember()
  const waiting = useServiceCount()
  /** What the user has done today, in points. */
  const [activity, countActivity] = useTodays(
    'POST /user/activeData',
    {},
    undefined,
    ({ totalActiveValue }) => totalActiveValue,
  )
  /** Nobody has invited the user. */
  const alone = ref(false)
  /** The server has said what stands in the record. */
  const isFresh = ref(false)

  async function loadData() {
    const record = await refresh()
    if (!record) return
    isFresh.value = true
    alone.value = Number(record.superior_id) === 0
  }

  async function countService() {
    const reply = await call('POST /corvex/chat/getNoReadService', {})
    if (ok(reply)) waiting.value = Number(reply.data) || 0
  }

  async function update() {
    if (userinfo.value) await Promise.all([loadData(), refreshOrders(), countActivity(), countService()])
    else waiting.value = 0
  }

  function openService() {
    waiting.value = 0
    return auth('/pages/user/service')
  }

  /** Whoever stands here without a network sees the figures as soon as it is back. */
  whileShown(() => listen('reached', () => void (statistics.isCounted || update())))
  onVisit(update)
  onPullDownRefresh(update)
  return { userinfo, activity, waiting, alone, isFresh, update, openService }
}
