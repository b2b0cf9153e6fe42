import { back } from '@/corvex'
import { notify } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import type { Reply } from '@/platform/request'

/** For pages that are nothing without an answer: says why it was refused, and closes the page. */
export function useOrClose() {
  const onTop = useOnTop()
  return async <T>(asked: Promise<Reply<T>>) => {
    const reply = await asked
    if (reply.code === 0 && onTop()) void notify(reply.msg).then(() => onTop() && back())
    return reply
  }
}
