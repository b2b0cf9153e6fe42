import { watch } from 'vue'
import { storage } from '@/platform/storage'
import { user } from '@/store/user'
import type { Kind } from './paper'

const keys = { company: 'ruzhu_data', personal: 'ruzhu_personal_data' } as const

/**
 * Keeps what is typed on the phone, also after the app was closed, until `forget`. Only the same person finds it again, and
 * only for the same merchant.
 */
export function useKeptState(kind: Kind, merchant: string, state: object) {
  const key = keys[kind]
  const kept = storage.get(key)
  if (kept && kept.user === user.id && kept.merchant === merchant) Object.assign(state, kept.state)
  let owner = user.id
  const stop = watch(
    () => JSON.stringify(state),
    () => {
      owner ||= user.id
      // A form that outlives the login writes nothing back.
      if (owner && owner === user.id) storage.set(key, { user: owner, merchant, state })
    },
  )
  return () => {
    stop()
    storage.remove(key)
  }
}
