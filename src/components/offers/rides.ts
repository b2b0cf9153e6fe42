import { onWeb } from '@/corvex'
import { callLinks } from '@/platform/links'
import { mapReply } from '@/platform/request'
import { rowsOf } from '@/ui/lists/paged'
import { useAhead } from './ahead'

/** `const ride = useRides()`, and `ride('taxi', '打车')` opens the page where one is called. */
export function useRides() {
  const askList = () => callLinks('GET /api/didi/getActivityList', {})
  let listed: ReturnType<typeof askList> | undefined

  /** The link service knows each ride by its place on a list. */
  const useRide = (place: number) =>
    useAhead(async () => {
      const list = await (listed ??= askList())
      if (list.code !== 1) {
        listed = undefined
        return list
      }
      const activity = rowsOf(list.data)[place]?.activity
      return activity
        ? mapReply(callLinks('POST /api/didi/getLink', { activity }), ({ data }) => data.link)
        : { ...list, data: '' }
    })
  // The first one on the list is none.
  const rides = { taxi: useRide(1), saver: useRide(2), driver: useRide(3) }

  return async (ride: keyof typeof rides, name: string) => {
    const link = await rides[ride]()
    if (link !== undefined) await onWeb(link, name)
  }
}
