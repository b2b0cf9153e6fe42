import { back, msg } from '@/corvex'
import { useOnTop } from '@/platform/page'
import { wait } from '@/platform/wait'

/**
 * Says what was done and goes back, if the user hasn't left the page meanwhile: `const done = useDone()` in its setup, and
 * `await done('保存成功')`. Where the page below needs a moment, or the words do, it stays for so many ms.
 */
export function useDone() {
  const onTop = useOnTop()
  return async (text: string, pause = 0) => {
    msg(text)
    if (pause) await wait(pause)
    if (onTop()) back()
  }
}
