export interface Point {
  x: number
  y: number
}

/** Listeners for a finger that stays where it is; lifting it is no tap then. */
export function onLongPress(act: (point: Point) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let held = false
  const end = () => clearTimeout(timer)
  return {
    touchstart({ touches: [touch] }: TouchEvent) {
      held = false
      const { clientX: x, clientY: y } = touch!
      timer = setTimeout(() => {
        held = true
        act({ x, y })
      }, 450)
    },
    touchmove: end,
    touchcancel: end,
    touchend(event: TouchEvent) {
      end()
      if (held) event.preventDefault()
    },
    contextmenu: (event: Event) => event.preventDefault(),
  }
}
