import { wait } from '@/platform/wait'
import type { Sent } from './bitrate'

/** A file on its way to the streams' server. */
export interface Parcel {
  name: string
  file: Blob
}

/** `lost` may arrive later, `refused` never will. */
export type Outcome = 'sent' | 'lost' | 'refused'

/** How long something is worth sending, and how long to wait before another try, in ms. */
const [worth, pause] = [20_000, 1000]

/** What comes before all pieces of a take: without it none of them can be seen. */
const isHead = ({ name }: Parcel) => name.endsWith('-0.m4s')
const isPiece = ({ name }: Parcel) => name.endsWith('.m4s')

/**
 * Sends files in their order, one at a time, and what got lost again for a while. A newer list takes the place of one that
 * still waits.
 */
export function openChannel(
  put: (parcel: Parcel) => Promise<Outcome>,
  tell: { sent: (piece: Sent) => void; lost: () => void; refused: () => void },
) {
  let waiting: (Parcel & { since: number })[] = []
  let isOpen = true
  let isBusy = false
  let last = -Infinity

  async function run() {
    if (isBusy) return
    isBusy = true
    while (isOpen && waiting[0]) {
      const [next] = waiting
      const began = performance.now()
      const outcome = await put(next)
      if (!isOpen) return
      if (outcome === 'refused') {
        close()
        return tell.refused()
      }
      const now = performance.now()
      waiting = waiting.filter(
        parcel => (outcome === 'lost' || parcel !== next) && (isHead(parcel) || now - parcel.since < worth),
      )
      if (outcome === 'lost') {
        tell.lost()
        await wait(pause)
      } else {
        last = now
        if (isPiece(next))
          tell.sent({ waiting: waiting.filter(isPiece).length, spent: now - began, size: next.file.size })
      }
    }
    isBusy = false
  }

  function close() {
    isOpen = false
    waiting = []
  }

  return {
    send(parcel: Parcel) {
      if (!isOpen) return
      const [first, ...others] = waiting
      waiting = [
        ...(first ? [first] : []),
        ...others.filter(({ name }) => name !== parcel.name),
        { ...parcel, since: performance.now() },
      ]
      void run()
    },
    close,
    /** Lets go of what waits: viewers want to see what happens now. */
    skip: () => (waiting = waiting.filter(isHead)),
    /** Has anything arrived just now? */
    flows: () => performance.now() - last < 2000,
  }
}
