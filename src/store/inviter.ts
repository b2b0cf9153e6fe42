import { watch } from 'vue'
import type { UserInfo } from '@/api/user'
import { now } from '@/platform/clock'
import { insist } from '@/platform/insist'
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

/** Members of old keep the inviter that they have, or have not. `done` hears that there is a new one. */
export function acceptInviter({ superior_id, jointime, token }: UserInfo, done: () => void) {
  const invite_code = storage.get(key)
  storage.remove(key)
  if (!invite_code || superior_id || now() / 1000 - jointime > fresh) return

  const asking = insist(ask)
  async function ask() {
    // The friend has brought along nobody else.
    if (storage.get('token') !== token) return
    const { code } = await call(
      'POST /index/checkInviteCode',
      { invite_code: invite_code! },
      { background: true },
    )
    asking.note(code !== undefined)
    if (code) done()
  }
  void ask()
}
