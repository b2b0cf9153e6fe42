import { computed, shallowRef, watch } from 'vue'
import type { UserInfo } from '@/api/user'
import { copy, to, toLogin } from '@/corvex'
import { onShow } from '@/platform/page'
import { refreshUser, user, userinfo as stored } from '@/store/user'

/** The same for all that show it: what one of them hears of, the others know. */
const userinfo = shallowRef<UserInfo>()
const look = () => (userinfo.value = stored())
const isMember = computed(() => Number(userinfo.value?.level_id) > 2)

/** The signed-in user's record as a main page shows it, missing while nobody is signed in, and whether they are a member. */
export function useMember() {
  look()
  onShow(look)
  // A face may arrive late. All else shows by `refresh`: a form that has just changed something stays as it is until it goes.
  watch(() => [user.token, user.avatar], look)

  async function refresh() {
    // What was just changed shows at once, also where the newer record gets lost.
    look()
    const record = await refreshUser()
    if (record) userinfo.value = record
    return record
  }
  return { userinfo, isMember, refresh }
}

/** To the user's profile, or to the login and back. */
export const openProfile = () => (stored() ? to('/pages/user/setting/user') : toLogin())

/** The number that friends know the user by. */
export function copyNumber() {
  const record = stored()
  return record ? copy(record.invite_code) : toLogin()
}

/** A nickname may be empty. */
export const nicknameOf = ({ nickname }: { nickname?: string } = {}) => nickname || '请设置昵称'

/** What to call somebody. Nicknames that the server has made up say less than the number that friends know. */
export const nameOf = ({ nickname, invite_code }: { nickname?: string; invite_code: string }) =>
  nickname?.startsWith('DZ') ? `ID:${invite_code}` : nicknameOf({ nickname })
