import { back, msg } from '@/corvex'
import { useOnTop } from '@/platform/page'
import { wakeBelow } from '@/platform/pages'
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
    // After a reload that may take long to come, and another tap would do the same once more.
    await wakeBelow().catch(() => {})
    if (onTop()) back()
  }
}
