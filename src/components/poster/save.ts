import { saveToAlbum } from '@/platform/album'
import { ask, toast } from '@/platform/feedback'

const tellRefusal = () => ask({ title: '提示', content: '保存图片失败，请检查权限设置', notice: true })

/** Saves the picture at an address on the phone, and says how that went. */
export async function savePicture(address: string, tellFailure: () => unknown = tellRefusal) {
  try {
    const answer = await fetch(address)
    if (!answer.ok) throw new Error(answer.statusText)
    if (await saveToAlbum(await answer.blob())) toast('保存成功', { icon: 'success' })
  } catch {
    await tellFailure()
  }
}
