import { present, toast } from './feedback'
import { withoutNotes } from './notes'

declare const ready: unique symbol
/** What may leave the phone: it tells nobody where it was taken. `fitPicture` and `lighten` make it, and nothing else does. */
export type Outgoing = Blob & { [ready]: true }

/** Lets the user choose what to keep of a picture: a part of the given shape, at most `size` px wide. */
export const crop = (picture: Blob, { ratio = 1, size = 500 } = {}) =>
  present<Blob>('Cropper', { picture, ratio, size })

export function toBlob(canvas: HTMLCanvasElement, quality = 0.85) {
  // What is transparent would turn black.
  const pen = canvas.getContext('2d')!
  pen.globalCompositeOperation = 'destination-over'
  pen.fillStyle = '#ffffff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  // Chromium encodes between frames. On a page that stands still it may wait for seconds after a tap.
  let frame = 0
  const turn = () => (frame = requestAnimationFrame(turn))
  turn()
  return new Promise<Blob>((resolve, reject) =>
    canvas.toBlob(blob => (blob ? resolve(blob) : reject(new Error('canvas'))), 'image/jpeg', quality),
  ).finally(() => cancelAnimationFrame(frame))
}

async function draw(image: HTMLImageElement, width: number, height: number, quality: number) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  canvas.getContext('2d')!.drawImage(image, 0, 0, width, height)
  const file = await toBlob(canvas, quality)
  // Some phones hold the dots for a while.
  canvas.width = 0
  return file
}

/** What every phone can still draw. Some cameras make three times as many dots. */
const mostDots = 16_000_000

/** More than 2 MB take long on the way. */
const isHeavy = (size: number) => size > 2048 * 1024

interface Wish {
  /** What is narrower keeps its dots. */ narrowest?: number
  quality: number
  /** Does one that needn't be smaller, or only by this much, go out as it is? */
  stays: (scale: number, type: string) => boolean
}

async function prepare(picture: Blob, { narrowest = Infinity, quality, stays }: Wish) {
  const image = new Image()
  image.src = URL.createObjectURL(picture)
  try {
    // It has its measures now, and takes no room before it is drawn.
    await new Promise((resolve, reject) => Object.assign(image, { onload: resolve, onerror: reject }))
    const { naturalWidth: width, naturalHeight: height } = image
    const scale = Math.min(1, narrowest / Math.min(width, height), Math.sqrt(mostDots / width / height))
    const bare = await withoutNotes(picture)
    if (bare && (bare.moves || stays(scale, bare.file.type)))
      return { file: bare.file as Blob as Outgoing, w: width, h: height }
    const [w, h] = [Math.round(width * scale), Math.round(height * scale)]
    return { file: (await draw(image, w, h, quality)) as Outgoing, w, h }
  } catch {
    // No picture, or none that this browser can read.
    toast('这张图片打不开，换一张吧')
  } finally {
    URL.revokeObjectURL(image.src)
  }
}

let last: Promise<unknown> = Promise.resolve()
/** One after the other: a phone may have no room for the dots of two. */
function inTurn(picture: Blob, wish: Wish) {
  const mine = last.then(() => prepare(picture, wish))
  last = mine
  return mine
}

// Whoever has chosen one that can't be opened has been told, and nothing comes of it.

/** A photo of a paper keeps its dots, but no more than 2 MB go out as they are. `size` is that of what it was cut from. */
export const lighten = (photo: Blob, size = photo.size) =>
  inTurn(photo, { quality: 0.8, stays: () => !isHeavy(size) })

/**
 * A picture that can be read on any screen, with its measures: cameras make ten times as many dots as anybody sees, but long
 * screenshots need theirs.
 */
export const fitPicture = (picture: Blob) =>
  inTurn(picture, {
    narrowest: 1600,
    quality: 0.85,
    stays: (scale, type) => scale > 0.999 && (type === 'image/jpeg' || !isHeavy(picture.size)),
  })
