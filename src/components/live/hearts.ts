/** The pictures that fly through a live room. */
export const hearts = [
  'i-fluent-emoji-flat-red-heart',
  'i-fluent-emoji-flat-sparkling-heart',
  'i-fluent-emoji-flat-orange-heart',
  'i-fluent-emoji-flat-purple-heart',
  'i-fluent-emoji-flat-two-hearts',
  'i-fluent-emoji-flat-rose',
]

const oneOf = <T>(list: readonly T[]) => list[Math.floor(Math.random() * list.length)]!

/** Lets one of these pictures fly, and takes it away when it has arrived. Dozens may be on their way at once. */
export async function fly(
  box: HTMLElement,
  pictures: readonly string[],
  place: Partial<CSSStyleDeclaration>,
  frames: Keyframe[],
  duration: number,
) {
  const heart = document.createElement('i')
  heart.className = oneOf(pictures)
  Object.assign(heart.style, {
    position: 'absolute',
    pointerEvents: 'none',
    willChange: 'transform',
    ...place,
  })
  box.append(heart)
  await heart.animate(frames, { duration, easing: 'ease-out', fill: 'forwards' }).finished.catch(() => {})
  heart.remove()
}
