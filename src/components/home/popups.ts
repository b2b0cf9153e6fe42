import { computed, reactive, ref, watch } from 'vue'
import type { Data, Send } from '@/api'
import type { ChatFrame } from '@/api/chat'
import type { HomeApi } from '@/api/home'
import { listen } from '@/platform/events'
import { call } from '@/platform/request'
import { getCache, setCache } from '@/platform/storage'
import { sameUser, user } from '@/store/user'

/** What each pop-up tells of. */
export interface News {
  /** The owner of the shop that has written. */
  message: number
  notice: HomeApi['GET /index/systemNotice']['data'][number]
  bonus: HomeApi['GET /index/activeValueNotice']['data']
  live: HomeApi['GET /index/ad']['data']
  /** Earnings have no account to go to. */
  account: boolean
  /** The account has no phone number. */
  phone: boolean
  /** A new level is confirmed. */
  level: boolean
}

/** What lies over a home page: one after the other, as it comes in. */
export function usePopups() {
  const news = reactive<Partial<News>>({})
  const line = reactive<(keyof News)[]>([])
  /** There was something. The code for it is needed from then on. */
  const used = ref(false)

  function close(popup: keyof News) {
    if (line.includes(popup)) line.splice(line.indexOf(popup), 1)
  }

  function raise<P extends keyof News>(popup: P, told: News[P]) {
    if (!told) return close(popup)
    Object.assign(news, { [popup]: told })
    if (!line.includes(popup)) line.push(popup)
    used.value = true
  }

  async function ask<K extends keyof HomeApi>(endpoint: K, take: (data?: Data<K>) => void) {
    const isSame = sameUser()
    const { code, data } = await call(endpoint, {} as Send<K>)
    if (isSame()) take(code === 1 ? data : undefined)
  }

  /** Asks what there is to tell. */
  function look() {
    void ask('GET /corvex/chat/shopMsgCount', data => data?.from_id && raise('message', data.from_id))
    void ask('GET /index/systemNotice', data => data?.[0] && raise('notice', data[0]))
    void ask('GET /index/activeValueNotice', data => data?.is_read === 0 && raise('bonus', data))
    void ask('GET /index/ad', data => data && isDue(data) && raise('live', data))
    void ask('GET /corvex.user/isShow', data => raise('account', Number(data) === 1))
    void ask('GET /level/queryConfirmstatus', data => data && raise('level', data.is_show))
  }

  const hear = ({ form, message }: ChatFrame) => message.send_type === 2 && raise('message', form.id)
  listen('onMessage', hear)
  listen('onService', hear)
  // What was told to one person is nothing for the next.
  watch(
    () => user.id,
    () => line.splice(0),
  )

  const shown = computed(() => line[0])

  return reactive({ news, shown, used, raise, close, look })
}

export type Popups = ReturnType<typeof usePopups>

/** A live room invites once a day. So does an advert, but not after a live room. */
function isDue({ ad, live }: News['live']) {
  const key = live ? 'isNowLivePop' : 'isUnLivePop'
  if (!(live ?? ad) || getCache(key)) return false
  for (const name of ['isUnLivePop', key] as const) setCache(name, true)
  return true
}
