import { ref, watch } from 'vue'
import { openedPost } from '@/components/find/opened'
import { askPosts } from '@/components/find/posts'
import { usePagedList } from '@/ui/lists/paged'

/**
 * The videos, one after the other; that of `find_id` leads, and is there at once for whoever comes from its post. What has
 * come once keeps its place, whatever is published or deleted meanwhile: nothing moves under the one that plays, which is
 * at `index`.
 */
export function useVideos(find_id?: number) {
  const opened = openedPost(find_id ?? 0)
  const videos = ref(opened ? [opened] : [])
  const index = ref(0)
  const list = usePagedList(page => askPosts({ type: 'video', find_id, page }))
  if (opened) list.items = [opened]

  watch(
    () => list.items,
    posts => {
      const known = new Map(videos.value.map(post => [post.id, post]))
      for (const [place, post] of posts.entries()) {
        const old = known.get(post.id)
        // The file stays the same, even where its address is another one by now. Likes are turned in both lists.
        if (old) posts[place] = Object.assign(old, post, { video: old.video })
        else videos.value.push(post)
      }
    },
  )

  watch([index, () => videos.value.length], ([at, count]) => {
    if (at > count - 4 && list.state !== 'first') void list.more()
  })

  /** The next one leads, as it is ready to play; the one that was seen comes last. */
  function shuffle() {
    const [seen, next, ...others] = videos.value
    const drawn = others.map(post => ({ post, lot: Math.random() })).sort((a, b) => a.lot - b.lot)
    videos.value = [next, ...drawn.map(({ post }) => post), seen].filter(post => post !== undefined)
    index.value = 0
  }

  return { videos, index, list, shuffle }
}
