import { idle } from './wait'

const seen = new WeakSet<CSSStyleSheet>()
const place = document.createElement('div')
place.ariaHidden = 'true'
place.style.cssText = 'position:fixed;bottom:0;z-index:-1;font-size:1px;opacity:.01;pointer-events:none'

/** One icon of each drawing that a sheet brings. */
function* samples({ cssRules }: CSSStyleSheet) {
  for (const layer of cssRules) {
    if (!(layer instanceof CSSLayerBlockRule) || layer.name !== 'icons') continue
    for (const rule of layer.cssRules)
      if (rule instanceof CSSStyleRule && rule.style.width) yield /\.(i-[\w-]+)/.exec(rule.selectorText)?.[1]
  }
}

/**
 * The icons of a file stand in one drawing, which browsers make when the first of them shows. Whoever taps on a page that
 * has been fetched already doesn't wait for that: they show here before, too small to be seen.
 */
export async function drawIcons() {
  for (const sheet of document.styleSheets) {
    if (seen.has(sheet)) continue
    seen.add(sheet)
    for (const name of samples(sheet)) {
      if (!name) continue
      await idle()
      document.body.append(place)
      place.append(Object.assign(document.createElement('i'), { className: name }))
    }
  }
}
