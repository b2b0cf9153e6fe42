/*
 * Runs the discovery section: posts, their authors, videos, comments and likes. Reading works with
 * an optional visitor, whose id decides what is visible, while writing asks for me. Publishing a
 * video takes two requests, since getUploadProof reserves it and addData later refers to it by id.
 * Posts and comments are checked in full before once is called and anything is stored.
 */
import type { FindApi } from '../../src/api/find'
import { areParagraphs } from '../../src/ui/forms/paragraphs'
import { refuse } from '../outcome'
import { type Answers, pagedAs } from '../question'
import { arePictures, videoPath } from '../uploads'
import { addComment, removeComment, talkAbout } from '../world/find/comments'
import { switchLike } from '../world/find/likes'
import { postsFor, profilesFor } from '../world/find/lists'
import { postRecord, publish, visiblePost, withdraw } from '../world/find/posts'
import { profileRecord } from '../world/find/profiles'
import { reserveVideo, videoOf } from '../world/find/videos'
import { findGoods } from '../world/goods/find'
import { goodsById } from '../world/goods/goods'
import { goodsCard } from '../world/goods/showcase'

/**
 * Shared by reading a post, listing its comments and adding one, so a hidden post and a missing
 * one look alike.
 */
const isGone = '内容不存在或尚未发布'

export const findAnswers: Answers<FindApi> = {
  'GET /corvex/find/find/getInit': ({ origin }) => ({
    list: [
      { name: '发现', type: 'find', link: `${origin}/outside/game?token=` },
      { name: '直播', type: 'live' },
      { name: '视频', type: 'video' },
    ],
    live: true,
    video: true,
    shop: true,
    id: 'video',
  }),

  'GET /corvex/find/find/getDetails': ({ world, send, visitor }) => {
    const post = visiblePost(world, Number(send.id), visitor?.id) ?? refuse(isGone)
    // Raised after the visibility check, so a refused request does not count, and before the
    // record is built from the post. Repeated visits by one person count each time.
    post.views++
    return postRecord(world, post, visitor?.id)
  },

  'GET /corvex/find/find/getList': ({ world, send, visitor, me }) => {
    // This type lists people, not posts, so it leaves before the post search.
    if (send.type === 'user')
      return pagedAs(profilesFor(world, send.search), send.page, person =>
        profileRecord(world, person, visitor?.id),
      )
    // These two lists depend on who is asking, so me() is called first; the other types go on with
    // an optional visitor.
    if (send.type === 'myfind' || send.type === 'follow') me()
    return pagedAs(postsFor(world, send, visitor?.id), send.page, post =>
      postRecord(world, post, visitor?.id),
    )
  },

  'POST /corvex/find/find/addData': ({ world, send, me, once }) => {
    const { id: user } = me()
    const { type, content, goods_ids, video_id, images } = send
    if (type !== 'video' && type !== 'want') return refuse('请选择发布类型')
    // Tags are cut before the test, so '<p> </p>' counts as empty although the text has
    // characters.
    if (typeof content !== 'string' || !content.replace(/<[^>]+>/g, '').trim()) refuse('请填写内容')
    if (!areParagraphs(content)) refuse('内容只支持文字，请重新编辑')
    // Up to eight goods may be attached, and an empty list passes. One unknown or unlisted id
    // refuses the whole post.
    if (
      !Array.isArray(goods_ids) ||
      goods_ids.length > 8 ||
      !goods_ids.every(id => goodsById(world, id)?.listed)
    )
      refuse('所选商品已下架')
    // The video is looked up together with the user, and only for type 'video'; a 'want' post
    // ignores any video_id.
    const video = type === 'video' ? { url: videoOf(world, user, video_id).url, duration: 0 } : undefined
    // A video needs no pictures, since it gets a fixed cover below. Without one, at least one
    // accepted picture is required.
    if (!video && !(arePictures(images) && images.length)) refuse('至少添加一张图片')
    // Stands after the checks and before publish, so input that is refused never reaches it.
    once()
    const covers = video ? ['/demo/scene/clapper-board/sparkles/video-camera.svg'] : images
    publish(world, { user, type, content, goods: goods_ids, images: covers, ...(video && { video }) })
  },

  'POST /corvex/find/find/delData': ({ world, send, me }) => {
    const { id } = me()
    // The post must match both the id and the user, so someone else's post gets the same refusal
    // as a missing one. The refusal comes before withdraw is entered.
    withdraw(
      world,
      world.posts.find(post => post.id === send.id && post.user === id) ?? refuse('作品不存在或已删除'),
    )
  },

  'GET /corvex/video/getUploadProof': ({ world, me }) => {
    const { id } = reserveVideo(world, me().id)
    // The reserved id goes out twice: as the key of the upload form and as videoId, the reference
    // for the later post.
    return { ossUrl: `/api${videoPath}`, file: 'file', formData: { key: id }, videoId: id }
  },

  'GET /corvex/common/goodsList': ({ world, send }) =>
    pagedAs(findGoods(world, { search: send.keyword, sort: 'weigh', order: 'desc' }), send.page, goods =>
      goodsCard(world, goods),
    ),

  'GET /corvex/find/comments/getList': ({ world, send, visitor }) => {
    const post = visiblePost(world, Number(send.id), visitor?.id) ?? refuse(isGone)
    return talkAbout(world, post.id, visitor?.id)
  },

  'POST /corvex/find/comments/addData': ({ world, send, me, once }) => {
    const { id } = me()
    // Missing content becomes empty text, and blanks are cut before measuring: 100 characters
    // inside blanks pass, 101 are refused.
    const content = String(send.content ?? '').trim()
    if (!content) refuse('请输入评论内容')
    if (content.length > 100) refuse('评论最多100字')
    const post = visiblePost(world, send.find_id, id) ?? refuse(isGone)
    once()
    // The checked post id and the trimmed content come after the spread, so they replace the raw
    // values of the request.
    addComment(world, id, { ...send, post: post.id, content })
  },

  'POST /corvex/find/comments/setLike': ({ world, send, me }) => {
    const { id } = me()
    const comment = world.postComments.find(comment => comment.id === send.id)
    // A comment can be liked only while its post is visible to the asker; otherwise it is treated
    // as deleted.
    if (!comment || !visiblePost(world, comment.post_id, id)) refuse('该评论已被删除')
    return { data: switchLike(world, id, { type: 'comment', about: send.id }) ? 1 : 0 }
  },

  'POST /corvex/find/comments/delData': ({ world, send, me }) => removeComment(world, me().id, send.id),
}
