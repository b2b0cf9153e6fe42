import { crc32, deflateSync } from 'node:zlib'

export type Colour = readonly [red: number, green: number, blue: number]

/** What is to be seen at a point. */
export type Scene = (x: number, y: number) => Colour

export const mix = (a: Colour, b: Colour, share: number): Colour => {
  const part = Math.min(1, Math.max(0, share))
  return [a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part, a[2] + (b[2] - a[2]) * part]
}

function chunk(name: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(name), data])
  const size = Buffer.alloc(4)
  const sum = Buffer.alloc(4)
  size.writeUInt32BE(data.length)
  sum.writeUInt32BE(crc32(body))
  return Buffer.concat([size, body, sum])
}

/** Draws a scene as a PNG in Base64. Each pixel is the mean of four points. */
export function png(width: number, height: number, scene: Scene) {
  const rows = Buffer.alloc((width * 3 + 1) * height)
  let at = 0
  for (let y = 0; y < height; y++) {
    // Each row holds the differences between neighbours, which pack well.
    rows[at++] = 1
    let left: Colour = [0, 0, 0]
    for (let x = 0; x < width; x++) {
      const points = [
        scene(x + 0.25, y + 0.25),
        scene(x + 0.75, y + 0.25),
        scene(x + 0.25, y + 0.75),
        scene(x + 0.75, y + 0.75),
      ]
      const pixel = [0, 1, 2].map(part =>
        Math.round(points.reduce((sum, point) => sum + point[part]!, 0) / 4),
      )
      for (const part of [0, 1, 2]) rows[at++] = pixel[part]! - left[part]!
      left = pixel as unknown as Colour
    }
  }
  const head = Buffer.alloc(13)
  head.writeUInt32BE(width)
  head.writeUInt32BE(height, 4)
  head.set([8, 2], 8)
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ]).toString('base64')
}
