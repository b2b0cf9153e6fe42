import { watch } from 'vue'
import type { UserInfo } from '@/api/user'
import { topPage } from '@/platform/pages'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'

// Shared links name their sender. Whoever signs up after following one counts as brought along by that friend.

const key = 'invite_code'
/** In seconds. */
const fresh = 600

/** Remembers who sent the link that a visitor has followed, whichever page it leads to. */
export const noteInviter = () =>
  watch(
    () => topPage()?.query.invite_code,
    code => code && !storage.get('token') && storage.set(key, code),
    { immediate: true },
  )

/** Members of old keep the inviter that they have, or have not. True when there is a new one. */
export async function acceptInviter({ superior_id, jointime }: UserInfo) {
  const invite_code = storage.get(key)
  storage.remove(key)
  if (!invite_code || superior_id || Date.now() / 1000 - jointime > fresh) return false
  const { code } = await call('POST /index/checkInviteCode', { invite_code })
  return code === 1
}
