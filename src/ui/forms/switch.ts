import { ok, type Reply } from '@/platform/request'
import { wait } from '@/platform/wait'
import { useOnce } from './once'

/**
 * What one tap turns on and the next one off: a favourite, a like. It shows at once what the server has yet to grant. A
 * second quick tap belongs to the first. The server turns what is there: where that had been turned elsewhere, or its
 * answer got lost, it is turned once more.
 */
export function useSwitch(
  isOn: () => boolean,
  turn: (on: boolean) => void,
  ask: () => Promise<Reply<boolean>>,
) {
  const [run] = useOnce(async () => {
    const before = isOn()
    turn(!before)
    let reply = await ask()
    if (reply.code === 1 && reply.data === before) reply = await ask()
    if (!ok(reply)) return turn(before)
    turn(reply.data)
    await wait(400)
  })
  return run
}
