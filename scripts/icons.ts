import { relative } from 'node:path'
import { createGenerator, presetIcons } from 'unocss'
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

const uno = createGenerator({ presets: [presetIcons()] })
const draw = async (names: string[]) => (await (await uno).generate(names, { preflights: false })).css

/** Ours stand in for Vant's icon font, which weighs 32 KB wherever an icon appears. */
async function vantStyles() {
  const rules = Object.entries(vantIcons).map(async ([name, icon]) =>
    (await draw([`i-mingcute-${icon}`])).replace(/^\.[\w-]+/m, `.van-icon-${name}::before`),
  )
  const base = '.van-icon{position:relative;display:inline-block}'
  return `${base}.van-icon::before{content:"";display:inline-block;vertical-align:-0.125em}${(await Promise.all(rules)).join('')}`
}

const prefix = 'virtual:icons/'

/**
 * Icons come along with the code that shows them, so that no page waits for those of others. Their layer lies below all
 * other styles: classes beside an icon may size and colour it, whichever came first.
 */
export const icons: Plugin = {
  name: 'icons',
  enforce: 'pre',
  resolveId: id => (id.startsWith(prefix) ? id : undefined),
  async load(id) {
    if (id.endsWith('/vant/es/icon/index.css')) return vantStyles()
    if (id.startsWith(prefix)) return `@layer icons{${await draw(id.match(/\bi-[\w-]+/g)!)}}`
  },
}

/** Runs once a component is code. */
export const iconImports: Plugin = {
  name: 'icon-imports',
  transform(code, id) {
    const names = /\.(vue|ts)(\?|$)/.test(id) && code.match(/\bi-(mingcute|fluent-emoji-flat)-[\w-]+/g)
    if (!names || id.startsWith(prefix)) return
    const file = relative('src', id).replace(/\W+/g, '_')
    return {
      code: `${code}\nimport '${prefix}${file}/${[...new Set(names)].sort().join('/')}.css'`,
      map: null,
    }
  },
}
