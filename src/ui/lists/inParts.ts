import type { CSSProperties } from 'vue'

const size = 10

/**
 * Long lists are held in parts, each with `content-visibility: auto`: those out of sight cost nothing. What stands in a
 * part is cut off at its edges, fixed things as well.
 */
export const inParts = <T>(rows: T[]) =>
  Array.from({ length: Math.ceil(rows.length / size) }, (_, part) => ({
    start: part * size,
    rows: rows.slice(part * size, (part + 1) * size),
  }))

/**
 * The style of a part: the room that its rows will take, until they have been seen. Their height is in rpx. The first one
 * is drawn at once: WebKit may take it for out of sight while its page slides in, and leave it blank.
 */
export const partStyle = (
  { start, rows }: { start: number; rows: unknown[] },
  height: number,
): CSSProperties =>
  start
    ? { contentVisibility: 'auto', containIntrinsicHeight: `auto ${(rows.length * height) / 100}rem` }
    : { contain: 'content' }
