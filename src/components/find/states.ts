import type { PostState } from '@/api/find'

/** What keeps a post from being seen by everybody, as its author sees it. */
export const states: Record<Exclude<PostState, 'normal'>, { text: string; icon: string; colour: string }> = {
  publish: { text: '发布中', icon: 'i-mingcute-loading-line animate-spin', colour: '#fff' },
  examine: { text: '待审核', icon: 'i-mingcute-search-2-line', colour: '#e6442b' },
  hazard: { text: '内容违规', icon: 'i-mingcute-warning-line', colour: '#e6442b' },
  transcoding: { text: '转码中', icon: 'i-mingcute-loading-line animate-spin', colour: '#fff' },
  screenshot: { text: '生成封面中', icon: 'i-mingcute-pic-line animate-spin', colour: '#fff' },
}

/** Is a post being looked at, so that its state changes by itself soon? */
export const isOnItsWay = ({ state }: { state: PostState }) => state !== 'normal' && state !== 'hazard'
