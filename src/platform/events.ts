import { getCurrentScope, onScopeDispose } from 'vue'
import type { ChatFrame } from '@/api/chat'
import type { LiveFrame, PayoutFrame, WarehouseFrame } from '@/api/frames'

/** What any page may want to hear of, wherever in the app it happens. */
export interface Events {
  /** The server no longer knows who this is. */
  loginLost: object
  /** The server answers again, after a question had got lost. */
  reached: object
  /** The gateway knows who listens, and passes on what is said from now on. */
  greeted: object
  /** The questions before a payment have been answered. */
  surveyed: object
  /** The user follows somebody, or no longer does. */
  followed: { userNo: string; on: boolean }
  /** A message from a shop or a user. */
  onMessage: ChatFrame
  onService: ChatFrame
  /** The customer-service page was left. */
  onClear: object
  getredis: PayoutFrame
  getShopWarehouse: WarehouseFrame
  onLiveMessage: LiveFrame
}

const listeners: { [Name in keyof Events]?: Set<(payload: Events[Name]) => void> } = {}

/**
 * Called in a page's setup it listens until the page closes; `whileShown(() => listen('onLiveMessage', show))` listens
 * only while the page is shown.
 */
export function listen<Name extends keyof Events>(name: Name, act: (payload: Events[Name]) => void) {
  const acts: Set<typeof act> = (listeners[name] ??= new Set<never>())
  acts.add(act)
  const stop = () => void acts.delete(act)
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}

export const emit = <Name extends keyof Events>(name: Name, payload: Events[Name]) =>
  listeners[name]?.forEach(act => act(payload))
