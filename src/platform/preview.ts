import { topPage } from './pages'

/** Shows pictures over the whole screen, beginning with one of them. A tap or the back button closes them. */
export async function previewPictures(images: string[], first = 0) {
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style'),
  ])
  const { layers } = topPage()!
  const preview = showImagePreview({
    images,
    startPosition: first,
    showIndex: false,
    teleport: '.frame',
    closeOnPopstate: false,
    onClose: () => layers.delete(layer),
  })
  const layer = { close: () => preview?.close() }
  layers.add(layer)
}
