/** Shows pictures over the whole screen, beginning with one of them. */
export async function previewPictures(images: string[], first = 0) {
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style'),
  ])
  showImagePreview({ images, startPosition: first, showIndex: false, teleport: '.frame' })
}
