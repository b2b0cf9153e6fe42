import { topPage } from './pages'

/** Shows pictures over the whole screen, beginning with one of them. A tap or the back button closes them. */
export async function previewPictures(images: string[], first = 0) {
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style'),
  ])
  const { back } = topPage()!.hooks
  const preview = showImagePreview({
    images,
    startPosition: first,
    showIndex: false,
    teleport: '.frame',
    closeOnPopstate: false,
    onClose: () => back.delete(close),
  })
  const close = () => {
    preview?.close()
    return true
  }
  back.add(close)
}
