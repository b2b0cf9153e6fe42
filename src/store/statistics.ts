import { reactive } from 'vue'
import type { Statistics } from '@/api/user'
import { storage } from '@/platform/storage'

interface Counters extends Statistics {
  totalMess: number
  /** The server has said how many there are: until then no 0 here means none. */
  isCounted: boolean
}

const zero = (): Counters => ({
  order: { pay: 0, delive: 0, receiving: 0, evaluate: 0, customer: 0, whole: 0, groups: 0 },
  dynamic: { collection: 0, concern: 0, footprint: 0, coupon: 0, accountbank: 0 },
  notice: { order: 0, notice: 0, chat: 0 },
  totalMess: 0,
  isCounted: false,
})

/** The badge counters. Pages keep them in step with what they do, so that badges change without a request. */
export const statistics = reactive(zero())

const key = 'corvex:statis'

/** Copies what the target knows, so that a payload never adds counters. */
function edit(target: object, payload: object = {}) {
  for (const [name, value] of Object.entries(payload))
    if (name in target) Object.assign(target, { [name]: value })
  save()
}

/** How many there are altogether. A server may leave out counters that it has nothing for. */
export const sumOfCounters = (...counters: (number | undefined)[]) =>
  counters.reduce<number>((sum, count) => sum + (Number(count) || 0), 0)

function save() {
  const { notice } = statistics
  statistics.totalMess = sumOfCounters(notice.chat, notice.notice, notice.order)
  storage.set(key, statistics)
}

/** Whole groups, as the server counts them. */
export const setStatistics = (groups?: Partial<Counters>) => edit(statistics, groups)
export const setOrders = (counters?: Partial<Statistics['order']>) => edit(statistics.order, counters)
export const setDynamic = (counters?: Partial<Statistics['dynamic']>) => edit(statistics.dynamic, counters)
export const setNotices = (counters?: Partial<Statistics['notice']>) => edit(statistics.notice, counters)

/** Counts one more or one less on a badge. */
export const countBadge = (badge: keyof Statistics['dynamic'], on: boolean) =>
  setDynamic({ [badge]: Math.max(0, statistics.dynamic[badge] + (on ? 1 : -1)) })

/** Brings back what was counted before the app was closed. Guests could never read what it tells of. */
export const restoreStatistics = () => setStatistics(storage.get('corvex:user') && storage.get(key))

export const zeroStatistics = () => Object.assign(statistics, zero())
