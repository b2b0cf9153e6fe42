import { nextTick } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Post } from '@/api/find'
import { useVideos } from './feed'

let served: Partial<Post>[]
vi.mock('@/components/find/posts', () => ({
  askPosts: ({ page }: { page: number }) =>
    Promise.resolve({
      code: 1,
      data: {
        data: served.slice(page * 3 - 3, page * 3).map(post => ({ isLike: 0, ...post })),
        current_page: page,
        last_page: Math.ceil(served.length / 3),
      },
    }),
}))

const post = (id: number, more = {}) => ({ id, video: { url: `${id}.mp4` } as Post['video'], ...more })

beforeEach(() => {
  served = [1, 2, 3, 4, 5, 6].map(id => post(id))
})

const ids = ({ videos }: ReturnType<typeof useVideos>) => videos.value.map(({ id }) => id)

test('what plays keeps its place and its file, whatever comes and goes', async () => {
  const feed = useVideos()
  await feed.list.renew()
  await vi.waitFor(() => expect(ids(feed)).toEqual([1, 2, 3, 4, 5, 6]))
  feed.index.value = 2
  served = [post(9), post(1), post(3, { likes: 7, video: { url: '3.mp4?new' } }), post(4), post(5), post(6)]
  await feed.list.renew()
  await nextTick()
  expect(ids(feed)).toEqual([1, 2, 3, 4, 5, 6, 9])
  expect(feed.videos.value[2]).toMatchObject({ id: 3, likes: 7, video: { url: '3.mp4' } })
})

test('whoever came back, likes a video and goes on still likes it', async () => {
  served.push(...[7, 8, 9].map(id => post(id)))
  const feed = useVideos()
  await feed.list.renew()
  await vi.waitFor(() => expect(ids(feed)).toHaveLength(6))
  await feed.list.renew()
  await nextTick()
  feed.videos.value[3]!.isLike = 1
  feed.index.value = 3
  await vi.waitFor(() => expect(ids(feed)).toHaveLength(9))
  expect(feed.videos.value[3]).toMatchObject({ isLike: 1 })
})

test('a shuffle begins with the one that is ready, and leaves none out', async () => {
  const feed = useVideos()
  await feed.list.renew()
  await vi.waitFor(() => expect(ids(feed)).toHaveLength(6))
  feed.shuffle()
  expect([ids(feed)[0], ids(feed).at(-1), feed.index.value]).toEqual([2, 1, 0])
  expect(ids(feed).sort()).toEqual([1, 2, 3, 4, 5, 6])
  served = [post(1)]
  const single = useVideos()
  await single.list.renew()
  await nextTick()
  single.shuffle()
  expect(ids(single)).toEqual([1])
})
