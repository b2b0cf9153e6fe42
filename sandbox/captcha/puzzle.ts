import { type Colour, mix, png, type Scene } from './png'

// A picture with a gap, and the piece that fits into it. The three bands of the sprite: with the gap, the piece alone
// on black, the whole.

const [width, height] = [240, 150]
const black: Colour = [0, 0, 0]
const white: Colour = [255, 255, 255]

const disc = (x: number, y: number, radius: number) => Math.hypot(x, y) < radius

/** The piece is 50 wide and high: a square with a knob on top and at the right, and a notch at the left. */
const inPiece = (x: number, y: number) =>
  (x > 1 && x < 40 && y > 11 && y < 49 && !disc(x, y - 30, 7)) ||
  disc(x - 20, y - 9, 8) ||
  disc(x - 41, y - 30, 8)

const onEdge = (x: number, y: number) =>
  inPiece(x, y) && [-1.2, 1.2].some(step => !inPiece(x + step, y) || !inPiece(x, y + step))

export function puzzle(scene: Scene, gap: number, top: number) {
  const whole: Scene = (x, y) => scene((x - width / 2) / (height / 2), y / (height / 2) - 1)
  const gapped: Scene = (x, y) => {
    const place = [x - gap, y - top] as const
    return inPiece(...place) ? mix(whole(x, y), onEdge(...place) ? white : black, 0.55) : whole(x, y)
  }
  const piece: Scene = (x, y) =>
    inPiece(x, y - top) ? (onEdge(x, y - top) ? white : whole(x + gap, y)) : black
  const bands = [gapped, piece, whole]
  return png(width, height * 3, (x, y) => bands[Math.floor(y / height)]!(x, y % height))
}
