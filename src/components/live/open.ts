import type { Live } from '@/api/live'
import { auth } from '@/corvex'
import type { Link } from '@/pages'

const places: Partial<Record<number, Link>> = {
  2: '/pages/apps/find/details/playback',
  5: '/pages/shop/live/live',
}

/** What is over plays with controls. What is announced tells when, and its anchor begins there. */
export const placeOf = (state: number): Link => places[state] ?? '/pages/apps/find/details/live'

/** A live room is for signed-in users. */
export const openRoom = ({ id, state }: Pick<Live, 'id' | 'state'>) => auth(placeOf(state), { id })
