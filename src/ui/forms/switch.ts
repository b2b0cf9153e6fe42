import { mapReply, ok, type Reply } from '@/platform/request'
import { wait } from '@/platform/wait'
import { useOnce } from './once'

/**
 * What one tap turns on and the next one off: a favourite, a like. Given to `note`, the new state shows at once, before the
 * server grants it; what it returns takes who is to hear once that is done. A second quick tap belongs to the first. The
 * server turns what is there: where that had been turned elsewhere, or its answer got lost, it is turned once more.
 */
export function useSwitch(
  isOn: () => boolean,
  note: (on: boolean) => void,
  ask: () => Promise<Reply<boolean | number>>,
) {
  const turn = (on: boolean) => on === isOn() || note(on)
  const askState = () => mapReply(ask(), state => Number(state) !== 0)
  const [run] = useOnce(async (granted?: (on: boolean) => void) => {
    const before = isOn()
    turn(!before)
    let reply = await askState()
    if (reply.code === 1 && reply.data === before) reply = await askState()
    if (!ok(reply)) return turn(before)
    turn(reply.data)
    granted?.(reply.data)
    await wait(400)
  })
  return run
}
