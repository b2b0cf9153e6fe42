import { shallowRef } from 'vue'
import { onShow } from '@/platform/page'
import { refreshUser, userinfo as stored } from '@/store/user'

/** The signed-in user's record as a home page shows it; missing while nobody is signed in. */
export function useMember() {
  const userinfo = shallowRef(stored())
  onShow(() => (userinfo.value = stored()))

  async function refresh() {
    const record = await refreshUser()
    if (record) userinfo.value = record
    return record
  }
  return { userinfo, refresh }
}

/** What to call somebody. Nicknames that the server has made up say less than the number that friends know. */
export const nameOf = ({ nickname, invite_code }: { nickname?: string; invite_code: string }) =>
  !nickname ? '请设置昵称' : nickname.startsWith('DZ') ? `ID:${invite_code}` : nickname
