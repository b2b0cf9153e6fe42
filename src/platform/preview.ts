import { tellLost } from './feedback'
import { holdTaps } from './motion'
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
    // Above what lies open on the page, and below what opens there next.
    teleport: page.scroller!.parentElement!,
    closeOnPopstate: false,
    onClose() {
      layers.delete(layer)
      holdTaps()
    },
    ...{ 'aria-label': '图片', 'aria-modal': true },
  })
  const layer = { close: () => preview?.close() }
  layers.add(layer)
  page.hooks.unload.add(layer.close)
  holdTaps()
}
