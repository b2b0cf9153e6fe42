interface Point {
  x: number
  y: number
}

/** Tells how fingers on an element shift and zoom it. Points are counted from the middle of the element. */
export function usePinch(element: () => HTMLElement, move: (at: Point, shift: Point, zoom: number) => void) {
  const fingers = new Map<number, Point>()

  function grip() {
    const [first = { x: 0, y: 0 }, second = first] = fingers.values()
    const { left, top, width, height } = element().getBoundingClientRect()
    return {
      x: (first.x + second.x) / 2 - left - width / 2,
      y: (first.y + second.y) / 2 - top - height / 2,
      spread: Math.hypot(first.x - second.x, first.y - second.y) || 1,
    }
  }

  const touch = ({ pointerId, clientX, clientY }: PointerEvent) =>
    fingers.set(pointerId, { x: clientX, y: clientY })
  const lift = ({ pointerId }: PointerEvent) => fingers.delete(pointerId)

  return {
    pointerdown: touch,
    pointermove(event: PointerEvent) {
      if (!fingers.has(event.pointerId)) return
      const before = grip()
      touch(event)
      const after = grip()
      move(before, { x: after.x - before.x, y: after.y - before.y }, after.spread / before.spread)
    },
    pointerup: lift,
    pointercancel: lift,
    wheel: ({ deltaY }: WheelEvent) => move({ x: 0, y: 0 }, { x: 0, y: 0 }, deltaY < 0 ? 1.1 : 0.9),
  }
}
