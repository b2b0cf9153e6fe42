import { tellLost } from './feedback'
import { topPage } from './pages'
import { fetchPart } from './parts'

/** Shows pictures over the whole screen, beginning with one of them. A tap or the back button closes them. */
export async function previewPictures(images: string[], first = 0) {
  const page = topPage()!
  const parts = await fetchPart(() =>
    Promise.all([import('vant/es/image-preview'), import('vant/es/image-preview/style')]),
  ).catch(tellLost)
  if (!parts || page !== topPage()) return
  const { layers } = page
  const preview = parts[0].showImagePreview({
    images,
    startPosition: first,
    showIndex: images.length > 1,
    teleport: '.frame',
    closeOnPopstate: false,
    onClose: () => layers.delete(layer),
  })
  const layer = { close: () => preview?.close() }
  layers.add(layer)
}
