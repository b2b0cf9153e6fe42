import { readFileSync } from 'node:fs'
import { relative } from 'node:path'
import type { Plugin } from 'vite'
import { making } from './making.ts'

/** The icons that Vant's components draw by name. */
const vantIcons = {
  arrow: 'right-line',
  'arrow-left': 'left-line',
  checked: 'check-circle-fill',
  clear: 'close-circle-fill',
  close: 'close-circle-line',
  cross: 'close-line',
  'delete-o': 'delete-2-line',
  fail: 'close-line',
  minus: 'minimize-line',
  photo: 'pic-line',
  'photo-fail': 'pic-line',
  photograph: 'camera-2-line',
  plus: 'add-line',
  search: 'search-line',
  star: 'star-fill',
  'star-o': 'star-line',
  success: 'check-line',
}

interface IconSet {
  icons: Record<string, { body: string }>
  aliases: Record<string, { parent: string; hFlip?: boolean }>
  width: number
}
const sets = new Map<string, IconSet>()

/** Sets weigh megabytes: each is read once, when it is asked for. */
function setOf(name: string) {
  if (!sets.has(name))
    sets.set(
      name,
      JSON.parse(readFileSync(`node_modules/@iconify-json/${name}/icons.json`, 'utf8')) as IconSet,
    )
  return sets.get(name)!
}

/** What no set has as we want it, drawn in a square. */
function setOfOurs(name: string): IconSet {
  const [, width, body] = /viewBox="0 0 (\d+) \d+">(.+)<\/svg>/s.exec(
    readFileSync(`src/static/home/${name}.svg`, 'utf8'),
  )!
  return { icons: { [name]: { body: body! } }, aliases: {}, width: Number(width) }
}

function find(icon: string) {
  const [, set, name] = /^i-(mingcute|fluent-emoji-flat|own)-(.+)$/.exec(icon)!
  const { icons, aliases, width } = set === 'own' ? setOfOurs(name!) : setOf(set!)
  const { parent = name!, hFlip } = aliases[name!] ?? {}
  const found = icons[parent]
  if (!found || hFlip) throw new Error(`There is no icon ${icon}.`)
  const body = found.body
    // Some begin with a long path that nobody sees.
    .replace(/(<g fill="none"(?: fill-rule="evenodd")?>)<path d="[^"]+"\/>/, '$1')
    // Names inside an icon, of gradients and the like, are its own.
    .replace(/id="|url\(#|href="#/g, start => `${start}${icon}-`)
  const coloured = !body.includes('currentColor')
  // Lines are left as they are: their ends would no longer meet.
  const isPlain = !coloured && !body.includes('stroke=')
  return { body: isPlain ? body.replace(/\.\d{3,}/g, shorten) : body, width, coloured }
}

/** Thousandths of an icon can't be seen. This stays a fraction: the next number may begin right behind it. */
const shorten = (fraction: string) =>
  `.${String(Math.min(99, Math.round(Number(fraction) * 100))).padStart(2, '0')}`

/** Room between two icons, so that none shows at the edge of another. */
const pitch = 1.25

/**
 * Icons stand side by side in one drawing: each drawing of its own costs a slow phone 10 ms. The rule that they share
 * names it, not a variable: browsers would read its address anew for each icon that shows.
 */
function draw(places: [selector: string, icon: string][], style: string, property: string) {
  const names = [...new Set(places.map(([, icon]) => icon))].sort()
  const width = (names.length - 1) * pitch + 1
  const drawn = names.map((name, index) => {
    const { body, width } = find(name)
    return `<svg x="${index * pitch}" width="1" height="1" viewBox="0 0 ${width} ${width}">${body}</svg>`
  })
  // WebKit rounds the size at which it draws them. With a whole size of its own, which may be stretched, the drawing fills
  // that, and the icons at its ends keep their places.
  const size = `width="${width * 24}" height="24" viewBox="0 0 ${width} 1" preserveAspectRatio="none"`
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" ${size}>${drawn.join('')}</svg>`
  const url = `data:image/svg+xml,${drawing.replace(/"/g, "'").replace(/[%#<>]/g, encodeURIComponent)}`
  return [
    `${places.map(([selector]) => selector).join()}{width:1em;height:1em;${style}${property}:url("${url}") 0/auto 100% no-repeat}`,
    ...places.map(([selector, icon]) => {
      const place = names.indexOf(icon) / Math.max(1, names.length - 1)
      return place && `${selector}{${property}-position:${+(place * 100).toFixed(4)}%}`
    }),
  ]
    .filter(Boolean)
    .join('')
}

/**
 * Stands for an icon until all of a file are known. The file has its name by then. What it was made by begins with a
 * letter: styles are packed, and that would round a number.
 */
const mark = (selector: string, icon: string) => `${selector}{--icon:${icon} by-${making}}`
const marks = /([^{}]+)\{--icon:\s*(i-[\w-]+) [\w-]+;?\}/g

/**
 * Stands before styles with drawings in them. WebKit uses the styles of a document again in the next one, with whatever
 * it refused while that was on its way: icons would stay missing. It doesn't where they begin with a rule that it doesn't
 * know. Other files go without: they would change, and keep their names.
 */
export const unshared = '@unshared;'

function drawMarked(css: string) {
  const places = new Map<string, string>()
  const rest = css.replace(marks, (_, selectors: string, icon: string) => {
    for (const selector of selectors.split(',')) places.set(selector.trim(), icon)
    return ''
  })
  const isColoured = ([, icon]: [string, string]) => find(icon).coloured
  const coloured = [...places].filter(isColoured)
  const plain = [...places].filter(place => !isColoured(place))
  const drawn = [
    // All browsers know it by this name.
    plain.length && draw(plain, 'background:var(--icon-ground,currentColor);', '-webkit-mask'),
    coloured.length && draw(coloured, '', 'background'),
  ]
  return places.size
    ? `${unshared}@layer icons{${drawn.filter(Boolean).join('')}}${rest.replace(/@layer icons\s*\{\s*\}/g, '')}`
    : css
}

/** Ours stand in for Vant's icon font, which weighs 32 KB wherever an icon appears. */
const vantStyles = `
  .van-icon{position:relative;display:inline-block}
  .van-icon::before{content:"";display:inline-block;vertical-align:-0.125em}
  @layer icons{${Object.entries(vantIcons)
    .map(([name, icon]) => mark(`.van-icon-${name}::before`, `i-mingcute-${icon}`))
    .join('')}}`

const prefix = 'virtual:icons/'
let building: boolean

/**
 * Icons come along with the code that shows them, so that no page waits for those of others. Their layer lies below all
 * other styles: classes beside an icon may size and colour it, whichever came first.
 */
export const icons: Plugin = {
  name: 'icons',
  enforce: 'pre',
  configResolved({ command }) {
    building = command === 'build'
  },
  resolveId: id => (id.startsWith(prefix) ? id : undefined),
  load(id) {
    const css = id.endsWith('/vant/es/icon/index.css')
      ? vantStyles
      : id.startsWith(prefix) &&
        `@layer icons{${id
          .match(/\bi-[\w-]+/g)!
          .map(icon => mark(`.${icon}`, icon))
          .join('')}}`
    if (css) return building ? css : drawMarked(css)
  },
  generateBundle: {
    order: 'pre',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'asset' && file.fileName.endsWith('.css'))
          file.source = drawMarked(String(file.source))
    },
  },
}

/** Runs once a component is code. */
export const iconImports: Plugin = {
  name: 'icon-imports',
  transform(code, id) {
    const names = /\.(vue|ts)(\?|$)/.test(id) && code.match(/\bi-(mingcute|fluent-emoji-flat|own)-[\w-]+/g)
    if (!names || id.startsWith(prefix)) return
    const file = relative('src', id).replace(/\W+/g, '_')
    return {
      code: `${code}\nimport '${prefix}${file}/${[...new Set(names)].sort().join('/')}.css'`,
      map: null,
    }
  },
}
