/*
 * Keeps what people say under posts. The records lie flat in world.postComments and pid nests them
 * one level deep; talkAbout turns those of one post into the thread that a visitor gets.
 * addComment puts new records at the end, and talkAbout relies on that order instead of sorting by
 * time. Both functions that change the array refuse before they touch it, so a refused call leaves
 * it as it was.
 */
import type { World } from '..'
import type * as api from '../../../src/api/find'
import { refuse } from '../../outcome'
import { day, nextId, now, timeText } from '../clock'
import { personById } from '../people/people'
import { countLikes, isLiked } from './likes'

/** What somebody says of a post, or answers to what was said. */
export interface PostComment {
  id: number
  post_id: number
  user: number
  content: string
  /** The comment that it answers; 0 for one of its own. */
  pid: number
  createtime: number
}

const commentsOn = (world: World, post: number) =>
  world.postComments.filter(({ post_id }) => post_id === post)

/** Answers count too. */
export const countComments = (world: World, post: number) => commentsOn(world, post).length

/**
 * Units are rounded down: 3599 seconds give 59分钟前 and 7200 give 2小时前. From seven days on, the
 * first ten characters of the written time stand instead.
 */
function timeSince(world: World, createtime: number) {
  const seconds = now(world) - createtime
  if (seconds < 60) return '刚刚'
  if (seconds < 3600) return `${Math.floor(seconds / 60)}分钟前`
  if (seconds < day) return `${Math.floor(seconds / 3600)}小时前`
  return seconds < 7 * day ? `${Math.floor(seconds / day)}天前` : timeText(createtime).slice(0, 10)
}

function commentRecord(world: World, comment: PostComment, visitor?: number): api.PostComment {
  const { id, user, content, createtime } = comment
  const { avatar = '', nickname = '' } = personById(world, user) ?? {}
  const subject = { type: 'comment', about: id } as const
  return {
    ...{ id, content, user: { avatar, nickname } },
    like: countLikes(world, subject),
    hasLike: isLiked(world, visitor, subject),
    owner: user === visitor,
    createtime_text: timeSince(world, createtime),
  }
}

/** The latest first, each with the answers in their order. */
export function talkAbout(world: World, post: number, visitor?: number) {
  const all = commentsOn(world, post)
  const show = (comment: PostComment) => commentRecord(world, comment, visitor)
  // filter has already made a new array, so reverse doesn't turn round the world's own. Answers
  // are picked from the unreversed list and stay oldest first.
  const list = all
    .filter(({ pid }) => !pid)
    .reverse()
    .map(comment => ({
      ...show(comment),
      childlist: all.filter(({ pid }) => pid === comment.id).map(show),
    }))
  return { count: all.length, list }
}

export function addComment(
  world: World,
  user: number,
  { post, content, pid = 0, to }: { post: number; content: string; pid?: number; to?: string },
) {
  // The parent must be on the same post and must not be an answer itself. Whoever answers an
  // answer sends the pid of the comment above both and names the person in to.
  const parent = pid ? commentsOn(world, post).find(comment => comment.id === pid && !comment.pid) : undefined
  if (pid && !parent) refuse('该评论已被删除')
  const isCalled = ({ user }: PostComment) => personById(world, user)?.nickname === to
  // The one it stands below is meant anyway.
  const isOther = to && parent && !isCalled(parent)
  // The name is compared with present nicknames, so it fails once that person is renamed or has no
  // answer left below this parent.
  if (isOther && !commentsOn(world, post).some(comment => comment.pid === pid && isCalled(comment)))
    refuse('您回复的人已改名或删除了评论，请刷新后再试')
  // With 陈大海 among the answers, 好看 becomes 回复 陈大海：好看; naming the parent's own author adds nothing.
  const words = isOther ? `回复 ${to}：${content}` : content
  world.postComments.push({
    ...{ id: nextId(world), post_id: post, user, content: words, pid, createtime: now(world) },
  })
}

/** Answers go along with what they answer. */
export function removeComment(world: World, user: number, id: number) {
  const comment = world.postComments.find(comment => comment.id === id) ?? refuse('该评论已被删除')
  if (comment.user !== user) refuse('只能删除自己的评论')
  // One pass is enough, since addComment lets no answer have answers of its own.
  world.postComments = world.postComments.filter(other => other.id !== id && other.pid !== id)
}
