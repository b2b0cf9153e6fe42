import type { Nothing, Paged } from '.'

/** Something that members can pass on to friends: words with pictures and videos. */
export interface Material {
  id: number
  /** Who has published it. */
  username: string
  avatar: string
  createtime: string
  /** What a card that shares it says and shows. Each may be empty. */
  title: string
  desc: string
  share_img: string
  /** HTML. */
  content: string
  /** Whole addresses. */
  images: string[]
}

export interface MaterialApi {
  /** One of them, "gw", stands for the official site. */
  'GET /material/getClassy': { send: Nothing; data: { id: number | 'gw'; name: string }[] }
  'POST /material/list': {
    send: { page: number; type?: 1; classy_id?: number; keyword?: string }
    data: Paged<Material>
  }
  /** Its number stands in the path. */
  'POST /material/detail': { send: { id: number | string }; data: Material }
}
