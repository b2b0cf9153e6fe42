import { listen } from '@/platform/events'
import { isLost, mapReply, ok, type Reply } from '@/platform/request'
import { wait } from '@/platform/wait'
import { useOnce } from './once'

type Ask = () => Promise<Reply<boolean | number>>

const stateFrom = (ask: Ask) => mapReply(ask(), state => Number(state) !== 0)

/**
 * What one tap turns on and the next one off: a favourite, a like. Given to `note`, the new state shows at once, before the
 * server grants it; what it returns takes who is to hear once that is done. A second quick tap belongs to the first. The
 * server turns what is there: where that had been turned elsewhere, it is turned once more. Where the answer to `turn` gets
 * lost, `look` tells the state, if need be once the server answers again.
 */
export function useSwitch(isOn: () => boolean, note: (on: boolean) => void, turn: Ask, look?: Ask) {
  const show = (on: boolean) => on === isOn() || note(on)
  /** Nobody knows what came of the last tap. */
  let isOpen = false

  const [run, running] = useOnce(async (granted?: (on: boolean) => void) => {
    const before = isOn()
    isOpen = false
    show(!before)
    let reply = await stateFrom(turn)
    if (reply.code === 1 && reply.data === before) reply = await stateFrom(turn)
    if (look && isLost(reply)) {
      // The server may still be at it.
      await wait(1000)
      const found = await stateFrom(look)
      isOpen = isLost(found)
      if (found.code === 1 && found.data !== before) reply = found
    }
    if (!ok(reply)) return show(before)
    show(reply.data)
    granted?.(reply.data)
    await wait(400)
  })

  async function findOut() {
    isOpen = false
    const found = await stateFrom(look!)
    if (found.code === 1 && !running.value) show(found.data)
  }
  if (look) listen('reached', () => void (isOpen && findOut()))
  return run
}
