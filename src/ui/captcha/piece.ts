/** The puzzle's picture and its piece, in px. */
export const [width, height, piece] = [240, 150, 50]

const rim = 3
/** How solid the piece is around its edge, from within to without. */
const soft = [208, 166, 125, 83, 41]

/** Draws the piece of a puzzle without the dark around it. */
export function cutOut(canvas: HTMLCanvasElement, picture: HTMLImageElement) {
  canvas.width = piece + 2 * rim
  canvas.height = height
  const pen = canvas.getContext('2d')!
  pen.drawImage(picture, 0, height, piece, height, rim, 0, piece, height)
  const pixels = pen.getImageData(0, 0, canvas.width, height)
  for (let start = 0; start < pixels.data.length; start += canvas.width * 4)
    cutRow(pixels.data.subarray(start, start + canvas.width * 4))
  pen.putImageData(pixels, 0, 0)
}

function cutRow(row: Uint8ClampedArray) {
  const columns = Array.from({ length: row.length / 4 }, (_, x) => x)
  const bright = columns.filter(x => row[x * 4]! + row[x * 4 + 1]! + row[x * 4 + 2]! >= 200)
  const [left, right] = [bright[0] ?? Infinity, bright.at(-1) ?? -Infinity]
  for (const x of columns) {
    const outside = Math.max(left - x, x - right)
    if (outside > -2) row[x * 4 + 3] = soft[outside + 1] ?? 0
  }
}
