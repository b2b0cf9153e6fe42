import { ref } from 'vue'
import { to } from '@/corvex'
import { onPullDownRefresh, onShow } from '@/platform/page'
import { call, ok } from '@/platform/request'
import { refreshOrders } from '@/store/user'
import { useMember } from './member'
import { useServiceCount } from './service'

/** What a user centre shows besides the counters of the store. Nothing is asked for while nobody is signed in. */
export function useCentre() {
  const { userinfo, refresh } = useMember()
  const activity = ref(0)
  const waiting = useServiceCount()
  /** Nobody has invited the user. */
  const alone = ref(false)

  async function loadData() {
    const record = await refresh()
    alone.value = Number(record?.superior_id) === 0
  }

  async function countActivity() {
    const { code, data } = await call('POST /user/activeData', {})
    if (code === 1) activity.value = data.totalActiveValue
  }

  async function countService() {
    const reply = await call('POST /corvex/chat/getNoReadService', {})
    if (ok(reply)) waiting.value = Number(reply.data) || 0
  }

  const update = async () =>
    userinfo.value && Promise.all([loadData(), countActivity(), refreshOrders(), countService()])

  function openService() {
    waiting.value = 0
    return to('/pages/user/service')
  }

  onShow(update)
  onPullDownRefresh(update)
  return { userinfo, activity, waiting, alone, update, openService }
}
