/*
 * Makes up comments and likes for the posts that the world already holds. Who speaks, what is said
 * and who likes it follow from arithmetic on ids instead of chance, so equal ids give equal
 * results. seedLikes goes through world.postComments as well as world.posts, so both have to be
 * filled before it runs.
 */
import type { World } from '../..'
import { nextId, now } from '../../clock'
import { crowd, demo } from '../../people/demo'
import type { PostComment } from '../comments'
import type { Like } from '../likes'

/** What people say of posts of any kind, and what its author may answer. */
const remarks: [words: string, answer?: string][] = [
  ['已经加购物车了，等发工资。', '不急，它跑不了。'],
  ['拍得真好，请问是什么时候拍的？', '早上七点多，光线最软。'],
  ['跟着买了，真的不踩雷。'],
  ['求链接！', '下面的商品点进去就是。'],
  ['收藏了，周末试试。'],
  ['我家也有同款，用了半年，依旧喜欢。'],
  ['看饿了……'],
  ['这个颜色实物好看吗？', '比照片还好看一点。'],
  ['终于有人说实话了，点赞。'],
  ['已下单，蹲一个到货。'],
]

/** Somebody of the crowd, always the same for a number. */
const someone = (people: number[], number: number) => people[number % people.length]!

export function seedPostComments(world: World): PostComment[] {
  const people = crowd(world).map(({ id }) => id)
  return world.posts.flatMap(({ id, user, createtime }) => {
    const age = now(world) - createtime
    // Post 101 gets the remarks at 0, 1, 4, 7 and 8: 303 % 7 is 2, 308 % 7 is 0, and so on.
    const said = remarks.filter((_, remark) => (id * 3 + remark * 5) % 7 < 3)
    return said.flatMap(([content, answer], place) => {
      // Spreads the remarks over the post's age. Of five, the first falls at 1/7 and the last at
      // 5/7, which leaves room before now for the answer a minute later.
      const at = createtime + Math.floor((age * (place + 1)) / (said.length + 2))
      const comment = { id: nextId(world), post_id: id, content, pid: 0, createtime: at }
      const first = { ...comment, user: someone(people, id * 7 + place * 5) }
      const second = {
        ...first,
        id: nextId(world),
        user,
        content: answer ?? '',
        pid: first.id,
        createtime: at + 60,
      }
      return answer ? [first, second] : [first]
    })
  })
}

export function seedLikes(world: World): Like[] {
  const people = crowd(world).map(({ id }) => id)
  // 7 and 24 share no factor, so among 24 people in a row each remainder occurs once, and (id * 5)
  // % most is how many of them like it. For post 201 that is 21.
  const liked =
    (type: Like['type'], most: number) =>
    ({ id, createtime }: { id: number; createtime: number }) =>
      people
        .filter((_, place) => (id * 11 + place * 7) % 24 < (id * 5) % most)
        .map((user): Like => ({ user, type, about: id, createtime: createtime + 60 }))
  // Posts stand oldest first, hence the reverse below: likes are read as latest first.
  const own = world.posts
    .filter(({ id, user }) => user !== demo.member && id % 4 === 2)
    .map(({ id, createtime }): Like => ({ user: demo.member, type: 'post', about: id, createtime }))
  return [
    ...own.reverse(),
    ...world.posts.flatMap(liked('post', 24)),
    ...world.postComments.flatMap(liked('comment', 9)),
  ]
}
