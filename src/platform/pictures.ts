import { present } from './feedback'

/** Lets the user choose what to keep of a picture: a part of the given shape, at most `size` px wide. */
export const crop = (picture: Blob, { ratio = 1, size = 500 } = {}) =>
  present<Blob>('Cropper', { picture, ratio, size })

export function toBlob(canvas: HTMLCanvasElement) {
  // What is transparent would turn black.
  const pen = canvas.getContext('2d')!
  pen.globalCompositeOperation = 'destination-over'
  pen.fillStyle = '#ffffff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  return new Promise<Blob>((resolve, reject) =>
    canvas.toBlob(blob => (blob ? resolve(blob) : reject(new Error('canvas'))), 'image/jpeg', 0.85),
  )
}

/** A picture in the size of a screen, with its measures: cameras make ten times as much as anybody sees. */
export async function fitPicture(file: Blob, longest = 1600) {
  const image = await createImageBitmap(file).catch(() => undefined)
  if (!image) return { file, w: 0, h: 0 }
  const scale = Math.min(1, longest / Math.max(image.width, image.height))
  const [w, h] = [Math.round(image.width * scale), Math.round(image.height * scale)]
  if (scale === 1) return { file, w, h }
  const canvas = Object.assign(document.createElement('canvas'), { width: w, height: h })
  canvas.getContext('2d')!.drawImage(image, 0, 0, w, h)
  return { file: await toBlob(canvas), w, h }
}
