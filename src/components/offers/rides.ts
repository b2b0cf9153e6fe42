import { onWeb } from '@/corvex'
import { callLinks } from '@/platform/links'
import { useAhead } from './ahead'

/** Where the link service names each ride; the first one on its list is none. */
const places = { taxi: 1, saver: 2, driver: 3 }

async function askRides() {
  const list = await callLinks('GET /api/didi/getActivityList', {})
  if (list.code !== 1) return list
  const links = await Promise.all(
    Object.entries(places).map(async ([ride, place]) => {
      const activity = list.data[place]?.activity
      const reply = activity && (await callLinks('POST /api/didi/getLink', { activity }))
      return [ride, reply && reply.code === 1 ? reply.data.data.link : ''] as const
    }),
  )
  return { ...list, data: Object.fromEntries(links) }
}

/** `const ride = useRides()`, and `ride('taxi', '打车')` opens the page where one is called. */
export function useRides() {
  const find = useAhead(askRides)
  return async (ride: keyof typeof places, name: string) => {
    const reply = await find()
    if (reply) await onWeb((reply.code === 1 && reply.data[ride]) || '', name)
  }
}
