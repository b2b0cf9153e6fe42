import { onUnmounted, reactive } from 'vue'
import { guid, msg } from '@/corvex'
import { pickVideo } from '@/platform/files'
import { tellLost } from '@/platform/feedback'
import { call, ok } from '@/platform/request'
import { sendLarge } from '@/platform/sending'
import { settings } from '@/settings'

/** A video that goes along with a post: `<VideoField :video />` shows it and takes another. */
export function useVideo() {
  let sending = new AbortController()

  const video = reactive({
    /** Its number on the storage, once it has arrived: `toRef(video, 'id')` stands in a draft for it. */
    id: '',
    /** Where this phone has it, until the app starts anew. */
    preview: '',
    /** In bytes, while one is on its way. */
    sent: 0,
    total: 0,

    async choose() {
      const file = await pickVideo()
      if (!file) return
      sending.abort()
      const mine = (sending = new AbortController())
      Object.assign(video, { sent: 0, total: file.size })
      const id = await send(file, mine.signal)
      if (mine.signal.aborted) return
      video.total = 0
      // The one before stays where this one got lost on the way.
      if (id === undefined) return
      if (video.preview) URL.revokeObjectURL(video.preview)
      Object.assign(video, { id, preview: id && URL.createObjectURL(file) })
    },
  })

  /** Its number there, or none where the storage refuses it. */
  async function send(file: File, signal: AbortSignal): Promise<string | undefined> {
    const proof = await call('GET /corvex/video/getUploadProof', { name: file.name || `${guid(12)}.mp4` })
    if (signal.aborted || !ok(proof)) return
    const { ossUrl, file: field, formData, videoId } = proof.data
    const form = new FormData()
    for (const [name, value] of Object.entries(formData)) form.append(name, value)
    form.append(field, file)
    const tell = (sent: number, total: number) => Object.assign(video, { sent, total })
    const status = await sendLarge(new URL(ossUrl, settings.videourl), form, { tell, signal })
    if (status === 200) return videoId
    if (signal.aborted) return
    if (!status) return void tellLost()
    msg('视频点播接口异常')
    return ''
  }

  onUnmounted(() => {
    sending.abort()
    if (video.preview) URL.revokeObjectURL(video.preview)
  })
  return video
}

export type Video = ReturnType<typeof useVideo>
