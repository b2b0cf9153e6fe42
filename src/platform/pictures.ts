import { present } from './feedback'

/** Lets the user choose what to keep of a picture: a part of the given shape, at most `size` px wide. */
export const crop = (picture: Blob, { ratio = 1, size = 500 } = {}) =>
  present<Blob>('Cropper', { picture, ratio, size })

export function toBlob(canvas: HTMLCanvasElement, quality = 0.85) {
  // What is transparent would turn black.
  const pen = canvas.getContext('2d')!
  pen.globalCompositeOperation = 'destination-over'
  pen.fillStyle = '#ffffff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  return new Promise<Blob>((resolve, reject) =>
    canvas.toBlob(blob => (blob ? resolve(blob) : reject(new Error('canvas'))), 'image/jpeg', quality),
  )
}

function draw(image: ImageBitmap, width: number, height: number, quality?: number) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  canvas.getContext('2d')!.drawImage(image, 0, 0, width, height)
  return toBlob(canvas, quality)
}

/** What every phone can still draw. Some cameras make three times as many dots. */
const mostDots = 16_000_000

/** A photo of a paper keeps its dots, but no more than 2 MB go out as they are. Nothing comes of what is no picture. */
export async function lighten(file: Blob, size = file.size) {
  const image = await createImageBitmap(file).catch(() => undefined)
  if (!image || size <= 2048 * 1024) return image && file
  const { width, height } = image
  const scale = Math.min(1, Math.sqrt(mostDots / width / height))
  return draw(image, Math.floor(width * scale), Math.floor(height * scale), 0.8)
}

/** A picture in the size of a screen, with its measures: cameras make ten times as much as anybody sees. */
export async function fitPicture(file: Blob, longest = 1600) {
  const image = await createImageBitmap(file).catch(() => undefined)
  if (!image) return { file, w: 0, h: 0 }
  const scale = Math.min(1, longest / Math.max(image.width, image.height))
  const [w, h] = [Math.round(image.width * scale), Math.round(image.height * scale)]
  if (scale === 1) return { file, w, h }
  return { file: await draw(image, w, h), w, h }
}
