import type { CashierApi } from '@/api/cashier'
import { settings } from '@/settings'
import { storage } from './storage'
import { letter, type Method, timeout } from './wire'

interface CashierReply<T> {
  /** 200 granted, 401 signed out, others refused; 0 where no answer came. */
  status: number
  message: string
  data?: T | null
}

/** Asks the server of the tills, which knows its own staff and nobody of ours. */
export async function callCashier<K extends keyof CashierApi>(
  endpoint: K,
  fields: CashierApi[K]['send'],
): Promise<CashierReply<CashierApi[K]['data']>> {
  const [method, path] = endpoint.split(' ') as [Method, string]
  const token = storage.get('scanToken') ?? ''
  const headers: Record<string, string> = path.endsWith('/login') ? {} : { 'Cashier-Token': token }
  const [url, init] = letter(new URL(settings.cashierurl + path), method, fields, headers)
  try {
    const answer = await fetch(url, { ...init, signal: AbortSignal.timeout(timeout) })
    const reply = (await answer.json()) as CashierReply<CashierApi[K]['data']>
    return answer.ok ? { ...reply, status: Number(reply.status) } : { status: 0, message: '' }
  } catch {
    return { status: 0, message: '' }
  }
}
