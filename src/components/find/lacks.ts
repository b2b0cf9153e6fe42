interface Form {
  /** As HTML. */
  content: string
  pictures: number
  goods: number
  video: { id: string; /** In bytes, while one is on its way. */ total: number }
}

/** What a post lacks to be published, if anything. */
export function lackOf(type: 'video' | 'want', { content, pictures, goods, video }: Form) {
  if (type === 'video') {
    if (!video.id) return '请上传视频'
    if (video.total) return '视频还没有上传完成哦~'
    return content ? undefined : '请编辑视频标题~'
  }
  if (!pictures) return '至少添加一张图片'
  if (!content) return '请编辑种草详情~'
  return goods ? undefined : '至少选择一个商品'
}
