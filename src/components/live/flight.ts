/** How hearts fly over a canvas, in its px. */
export interface Flight {
  /** One of them is chosen by chance. */ colours: string[]
  /** In ms. */ duration: number
  size: number
  /** What their size grows by. */ scale: number
}

export interface Heart {
  drift: number
  rise: number
}

/** A canvas that belongs to the page, or to a worker. */
const blank = (side: number): OffscreenCanvas | HTMLCanvasElement =>
  'OffscreenCanvas' in globalThis
    ? new OffscreenCanvas(side, side)
    : Object.assign(document.createElement('canvas'), { width: side, height: side })

type Brush = OffscreenCanvasRenderingContext2D | CanvasRenderingContext2D
const brushOf = (canvas: OffscreenCanvas | HTMLCanvasElement) => canvas.getContext('2d') as Brush

/** In its final size. */
function draw(colour: string, side: number) {
  const picture = blank(side)
  const brush = brushOf(picture)
  brush.scale(side / 24, side / 24)
  brush.fillStyle = colour
  brush.fill(new Path2D('M12 21S2 15 2 8.5A5.5 5.5 0 0 1 12 5a5.5 5.5 0 0 1 10 3.5C22 15 12 21 12 21z'))
  brush.fillStyle = '#fff8'
  brush.fill(new Path2D('M5 9.5C4.400 6.500 6.500 5 8.500 5.200 6.800 6 6 7.200 6 9.500z'))
  return picture
}

/** Gives what sends up a heart from the middle of the lower edge. */
export function heartsOver(
  canvas: OffscreenCanvas | HTMLCanvasElement,
  { colours, duration, size, scale }: Flight,
) {
  const brush = brushOf(canvas)
  const pictures = colours.map(colour => draw(colour, Math.ceil(size * scale)))
  let hearts: (Heart & { picture: OffscreenCanvas | HTMLCanvasElement; start: number })[] = []

  function paint(now: number) {
    brush.clearRect(0, 0, canvas.width, canvas.height)
    hearts = hearts.filter(({ start }) => now - start < duration)
    for (const { picture, start, drift, rise } of hearts) {
      const way = 1 - (1 - Math.max(0, now - start) / duration) ** 1.7
      const side = size * (1 + (scale - 1) * way)
      brush.globalAlpha = 1 - way
      const [x, y] = [canvas.width / 2 + drift * way, canvas.height - size / 2 - rise * way]
      brush.drawImage(picture, x - side / 2, y - side / 2, side, side)
    }
    if (hearts.length) requestAnimationFrame(paint)
  }

  return (heart: Heart) => {
    const picture = pictures[Math.floor(Math.random() * pictures.length)]!
    if (hearts.push({ ...heart, picture, start: performance.now() }) === 1) requestAnimationFrame(paint)
  }
}
