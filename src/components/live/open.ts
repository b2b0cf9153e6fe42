import type { Live } from '@/api/live'
import { auth } from '@/corvex'

/** A live room is for signed-in users. What is over plays with controls. */
export const openRoom = ({ id, state }: Pick<Live, 'id' | 'state'>) =>
  auth(`/pages/apps/find/details/${state === 2 ? 'playback' : 'live'}`, { id })
