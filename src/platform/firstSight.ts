declare global {
  interface Window {
    /** The words that were tapped on before the app was here. */
    earlyTap?: string
  }
}

/**
 * The page takes the place of what the document has shown of it. Motions go on where they were, and a tap counts for the
 * same words.
 */
export function takeOver() {
  for (const sight of document.querySelectorAll('body > .frame')) {
    const begun = sight.getAnimations({ subtree: true })[0]?.startTime
    sight.remove()
    if (begun) for (const motion of document.getAnimations()) motion.startTime = begun
  }
  if (!window.earlyTap) return
  const places = [...document.querySelectorAll<HTMLElement>('.page[data-top] *')]
  places.findLast(({ textContent }) => textContent.trim() === window.earlyTap)?.click()
}
