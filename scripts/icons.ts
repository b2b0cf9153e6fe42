import { readFileSync } from 'node:fs'
import { relative } from 'node:path'
import type { Plugin } from 'vite'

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
  // Names inside an icon, of gradients and the like, are its own.
  const body = found.body.replace(/id="|url\(#|href="#/g, start => `${start}${icon}-`)
  return { body, width, coloured: !body.includes('currentColor') }
}

/** Room between two icons, so that none shows at the edge of another. */
const pitch = 1.25

/**
 * Icons stand side by side in one drawing: each drawing of its own costs a slow phone 10 ms.
 * @param places which selector shows which icon
 */
function draw(places: Map<string, string>) {
  const names = [...new Set(places.values())].sort()
  const icons = new Map(names.map(name => [name, find(name)]))
  const width = (names.length - 1) * pitch + 1
  const drawn = [...icons.values()].map(
    ({ body, width }, index) =>
      `<svg x="${index * pitch}" width="1" height="1" viewBox="0 0 ${width} ${width}">${body}</svg>`,
  )
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} 1">${drawn.join('')}</svg>`
  const url = `data:image/svg+xml,${drawing.replace(/"/g, "'").replace(/[%#<>]/g, encodeURIComponent)}`

  const selectors = [...places.keys()]
  const [coloured, plain] = [true, false].map(is =>
    selectors.filter(selector => icons.get(places.get(selector)!)!.coloured === is).join(),
  )
  const image = `var(--icons) var(--icon) 0/auto 100% no-repeat`
  return [
    `${selectors.join()}{--icons:url("${url}");width:1em;height:1em}`,
    plain && `${plain}{background:currentColor;-webkit-mask:${image};mask:${image}}`,
    coloured && `${coloured}{background:${image}}`,
    ...selectors.map(selector => {
      const place = names.indexOf(places.get(selector)!) / Math.max(1, names.length - 1)
      return `${selector}{--icon:${+(place * 100).toFixed(4)}%}`
    }),
  ].join('')
}

/** Stands for an icon until all of a file are known. */
const mark = (selector: string, icon: string) => `${selector}{--icon:${icon}}`
const marks = /([^{}]+)\{--icon:\s*(i-[\w-]+);?\}/g

function drawMarked(css: string) {
  const places = new Map<string, string>()
  const rest = css.replace(marks, (_, selectors: string, icon: string) => {
    for (const selector of selectors.split(',')) places.set(selector.trim(), icon)
    return ''
  })
  return places.size ? `@layer icons{${draw(places)}}${rest.replace(/@layer icons\s*\{\s*\}/g, '')}` : css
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
