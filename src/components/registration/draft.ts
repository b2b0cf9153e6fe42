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
  const ofUser = () => {
    const kept = storage.get(key)
    return (kept?.user === user.id && kept.byMerchant) || {}
  }
  Object.assign(state, ofUser()[merchant])
  let owner = user.id
  const stop = watch(
    () => JSON.stringify(state),
    () => {
      owner ||= user.id
      // A form that outlives the login writes nothing back.
      if (owner && owner === user.id)
        storage.set(key, { user: owner, byMerchant: { ...ofUser(), [merchant]: state } })
    },
  )
  return () => {
    stop()
    if (owner !== user.id) return
    const others = Object.entries(ofUser()).filter(([name]) => name !== merchant)
    if (others.length) storage.set(key, { user: user.id, byMerchant: Object.fromEntries(others) })
    else storage.remove(key)
  }
}
