/** How a finger has moved the strip, in px, when it lets go. */
export interface Drag {
  /** Where the strip stands, away from the place of the current one. */
  shift: number
  /** What this finger did of it: the strip may have been caught on its way. */
  drag: number
  /** In px a ms. */
  speed: number
}

/** Which one comes next: 1 below, -1 above, 0 the same again. A flick counts however short it is. */
export function stepOf({ shift, drag, speed }: Drag, height: number) {
  if (Math.abs(speed) > 0.3) return Math.sign(speed) === Math.sign(drag) ? -Math.sign(drag) : 0
  return Math.abs(shift) > height / 2 ? -Math.sign(shift) : 0
}

/** How long the strip takes for the rest of its way: it goes on as fast as the finger was, within reason. */
export const glideTime = (distance: number, speed: number) =>
  Math.min(320, Math.max(180, (4 * Math.abs(distance)) / Math.max(Math.abs(speed), 0.1)))

/** What a place holds: five of them go round, two on either side of the current one. */
export const heldAt = (place: number, current: number) =>
  current - 2 + ((((place - current + 2) % 5) + 5) % 5)
