import { ref } from 'vue'
import { auth } from '@/corvex'
import { listen } from '@/platform/events'
import { onPullDownRefresh, onShow, whileShown } from '@/platform/page'
import { call, ok } from '@/platform/request'
import { statistics } from '@/store/statistics'
import { refreshActivity, refreshOrders } from '@/store/user'
import { useMember } from './member'
import { useServiceCount } from './serviceCount'

/** What a user centre shows besides the counters of the store. Nothing is asked for while nobody is signed in. */
export function useCentre() {
  const { userinfo, refresh } = useMember()
  const waiting = useServiceCount()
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
    if (userinfo.value) await Promise.all([loadData(), refreshOrders(), refreshActivity(), countService()])
    else waiting.value = 0
  }

  function openService() {
    waiting.value = 0
    return auth('/pages/user/service')
  }

  /** Whoever stands here without a network sees the figures as soon as it is back. */
  const isUnknown = () => !statistics.isCounted || statistics.activity === undefined
  whileShown(() => listen('reached', () => void (isUnknown() && update())))
  onShow(update)
  onPullDownRefresh(update)
  return { userinfo, waiting, alone, isFresh, update, openService }
}
