import encodeQR from 'qr'
import type { PosterTemplate } from '@/api/common'
import { oss } from '@/corvex/pictures'

/** Drawn finer than it is measured, so that it stays sharp when it is printed or scanned from a screen. */
const density = 2

const grey = '#999999'

/** A QR code with the quiet margin that scanners need. */
function drawCode(text: string) {
  const rows = encodeQR(text, 'raw', { ecc: 'medium', border: 2 })
  const dot = Math.ceil((200 * density) / rows.length)
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = rows.length * dot
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#ffffff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  pen.fillStyle = '#000000'
  rows.forEach((row, y) => row.forEach((dark, x) => dark && pen.fillRect(x * dot, y * dot, dot, dot)))
  return canvas
}

/** A picture that doesn't arrive is left out of the poster. */
const load = (src: string) =>
  new Promise<HTMLImageElement | undefined>(resolve => {
    const image = new Image()
    image.crossOrigin = 'anonymous'
    image.onload = () => resolve(image)
    image.onerror = () => resolve(undefined)
    image.src = src
  })

interface PosterContents {
  /** What the QR code leads to. */
  link: string
  name: string
}

/** The address holds the picture itself: WeChat's browser saves no other that is made on the phone. */
export async function drawPoster(template: PosterTemplate, { link, name }: PosterContents) {
  const { canvas_width: width, canvas_height: height } = template
  const canvas = document.createElement('canvas')
  canvas.width = width * density
  canvas.height = height * density
  const pen = canvas.getContext('2d')!
  pen.scale(density, density)
  pen.fillStyle = '#ffffff'
  pen.fillRect(0, 0, width, height)
  const code = drawCode(link)

  if (template.template === 'corvexqr') pen.drawImage(code, 15, 15, width - 30, height - 30)
  else {
    const [background, logo] = await Promise.all([
      load(oss(template.background_url, 350)),
      load(oss(template.logo_src, 40, 40)),
    ])
    const end = (667 * width) / 500
    const middle = end + (height - end) / 2
    if (background) pen.drawImage(background, 0, 0, width, end)
    if (logo) drawRound(pen, logo, 36, middle - 40, 80)
    // By signs, so that no emoji is cut in two.
    const signs = [...name]
    const short = signs.length > 10 ? `${signs.slice(0, 10).join('')}...` : name
    write(pen, short, 126, middle - 8, 20, '#000000')
    write(pen, '长按扫描二维码~', 126, middle + 24, 16, grey)
    pen.drawImage(code, width - 136, middle - 50, 100, 100)
  }
  return canvas.toDataURL('image/jpeg', 0.92)
}

function drawRound(
  pen: CanvasRenderingContext2D,
  image: HTMLImageElement,
  x: number,
  y: number,
  size: number,
) {
  pen.save()
  pen.beginPath()
  pen.arc(x + size / 2, y + size / 2, size / 2, 0, Math.PI * 2)
  pen.clip()
  pen.drawImage(image, x, y, size, size)
  pen.restore()
}

function write(
  pen: CanvasRenderingContext2D,
  text: string,
  x: number,
  y: number,
  size: number,
  colour: string,
) {
  pen.font = `${size}px ${getComputedStyle(document.body).fontFamily}`
  pen.fillStyle = colour
  pen.fillText(text, x, y)
}
