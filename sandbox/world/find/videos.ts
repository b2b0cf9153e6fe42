import { randomBytes } from 'node:crypto'
import type { World } from '..'
import { refuse } from '../../outcome'

/** A place for somebody's video on the storage. Who knows its number may fill it, once. */
export interface Video {
  id: string
  user: number
  url: string
}

export function reserveVideo(world: World, user: number) {
  const video = { id: randomBytes(16).toString('hex'), user, url: '' }
  world.videos.push(video)
  return video
}

export const openVideo = (world: World, id: unknown) =>
  world.videos.find(video => video.id === id && !video.url) ?? refuse('上传凭证无效', 0, null, 403)

/** The video that somebody has sent for a post. */
export const videoOf = (world: World, user: number, id: string) =>
  world.videos.find(video => video.id === id && video.user === user && video.url) ?? refuse('请上传视频')
