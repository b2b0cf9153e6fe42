/**
 * Texts on the page on top that lie over each other, that the right edge of the screen cuts off, that break apart
 * though they are only a few letters on a button, or that iPhones would end too early. Runs in the browser. What a box
 * hides on purpose, as a ticker does, and what stands in bars and sheets above the page is no fault.
 */
export function findMisfits() {
  interface Box {
    left: number
    top: number
    right: number
    bottom: number
  }
  const common = (a: Box, b: Box): Box => ({
    left: Math.max(a.left, b.left),
    top: Math.max(a.top, b.top),
    right: Math.min(a.right, b.right),
    bottom: Math.min(a.bottom, b.bottom),
  })
  /** By more than a glyph's own margin. */
  const isSeen = ({ left, top, right, bottom }: Box) => right - left > 3 && bottom - top > 3

  const page = document.querySelector('.page[data-top]')!
  const scroller = page.querySelector('.scroller')!

  /** What an element lets show of its contents, and the bar or sheet that it belongs to. */
  const frames = new Map<Element, { window: Box; layer?: Element }>([
    [page, { window: page.getBoundingClientRect() }],
  ])
  function frameOf(element: Element): { window: Box; layer?: Element } {
    const known = frames.get(element)
    if (known) return known
    const outer = frameOf(element.parentElement!)
    const { overflowX, position } = getComputedStyle(element)
    const isLayer = position === 'fixed' || position === 'sticky'
    const frame = {
      window: overflowX === 'visible' ? outer.window : common(outer.window, element.getBoundingClientRect()),
      layer: isLayer ? element : outer.layer,
    }
    frames.set(element, frame)
    return frame
  }

  // What is still on its way to its place isn't cut off there.
  const moving = document
    .getAnimations()
    .filter(animation => animation instanceof CSSTransition)
    .map(({ effect }) => (effect as KeyframeEffect).target!)

  const faults: string[] = []
  const lines: { text: string; node: Node; box: Box; layer?: Element }[] = []
  const walker = document.createTreeWalker(page, NodeFilter.SHOW_TEXT)
  const range = document.createRange()
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    const text = node.textContent!.trim()
    const element = node.parentElement!
    if (!text || !element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue
    if (moving.some(target => target.contains(element))) continue
    const isBox = getComputedStyle(element).display.startsWith('inline-')
    if (isBox && element.closest('[class*=line-clamp]'))
      faults.push(`"${text}" is a box in a text that ends after some lines, and iPhones count its line, too.`)
    const { window, layer } = frameOf(element)
    range.selectNodeContents(node)
    const boxes = [...range.getClientRects()]
    if (text.length <= 8 && element.closest('button') && new Set(boxes.map(({ top }) => top)).size > 1)
      faults.push(`"${text}" breaks apart.`)
    for (const { left, top, right, bottom } of boxes) {
      // Lines are higher than what is written on them.
      const margin = (bottom - top) * 0.2
      const box = { left, top: top + margin, right, bottom: bottom - margin }
      const seen = common(box, window)
      if (!isSeen(seen)) continue
      // Strips that scroll have a window of their own.
      if (right > window.right + 1 && window === frameOf(scroller).window)
        faults.push(`"${text}" is cut off by the edge.`)
      for (const other of lines)
        if (other.node !== node && other.layer === layer && isSeen(common(seen, other.box)))
          faults.push(`"${text}" lies over "${other.text}".`)
      lines.push({ text, node, box: seen, layer })
    }
  }
  return [...new Set(faults)]
}
