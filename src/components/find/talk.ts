import { computed, reactive } from 'vue'
import type { PostComment } from '@/api/find'
import { call, mapReply } from '@/platform/request'
import { newest, surely, wasDone } from '@/ui/forms/surely'
import { useLoad } from '@/ui/lists/load'

/** Which comment is answered, and whoever of those below it is meant. */
export interface Target {
  pid: number
  to: string
}

const withAnswers = (comments: PostComment[]) =>
  comments.flatMap(comment => [comment, ...(comment.childlist ?? [])])
/** Servers put in front of an answer whom it is meant for. */
const newestOwn = (comments: PostComment[], words: string) =>
  newest(withAnswers(comments).filter(({ owner, content }) => owner && content.trim().endsWith(words)))

/** What people say of a post, and how to join in. Where an answer got lost, the list tells what has come of it. */
export function useTalk(post: () => number) {
  const ask = (id: number) =>
    mapReply(call('GET /corvex/find/comments/getList', { id }), talk => ({ ...talk, id }))
  /** The list as it came last, until something is said that may be missing there. */
  let latest: Awaited<ReturnType<typeof ask>> | undefined
  const asked = useLoad(async () => (latest = await ask(post())), { waits: true })
  /** What was said of another post may come late. */
  const talk = computed(() => (asked.data?.id === post() ? asked.data : undefined))
  /** Likes are turned in place. */
  const comments = computed(() => reactive(talk.value?.list ?? []))

  /** By the time that the answer comes, another post may be talked about. */
  function say(content: string, { pid, to }: Partial<Target> = {}) {
    const id = post()
    // What was there before, the list has told already, unless an answer got lost since.
    const told = latest?.code === 1 && latest.data.id === id ? [latest] : []
    latest = undefined
    const look = async () => told.pop() ?? ask(id)
    return surely('POST /corvex/find/comments/addData', { find_id: id, content, pid, to }, () =>
      mapReply(look(), ({ list }) => newestOwn(list, content)),
    )
  }

  async function remove({ id }: PostComment) {
    const isGone = async () => {
      await asked.load()
      return withAnswers(comments.value).every(comment => comment.id !== id)
    }
    if (await wasDone(call('POST /corvex/find/comments/delData', { id }), isGone)) await asked.load()
  }
  return { asked, talk, comments, say, remove }
}
