import { readFileSync } from 'node:fs'
import { createGenerator } from 'unocss'
import { build, type Plugin, type ResolvedConfig, type Rolldown } from 'vite'
import { pages, type Route } from '../src/pages.ts'
import { second } from '../src/palette.ts'
import looks from '../uno.config.ts'
import { isQuick } from './chunks.ts'
import { unshared } from './icons.ts'

type Bundle = Rolldown.OutputBundle
type Chunk = Rolldown.OutputChunk

/** Styles that the document brings itself. */
let styles = ''
/** Most people come to the app by a link that a friend has sent: to one of these, as a rule … */
const shared: Route[] = [
  'pages/apps/find/details/live',
  'pages/apps/find/details/video',
  'pages/apps/find/user',
  'pages/apps/groups/goods',
  'pages/cps/goods_detail',
  'pages/cps/goods_detail1',
  'pages/gift/gzh',
  'pages/gift/index',
  'pages/gift/receive',
  'pages/page/copartner',
  'pages/page/index',
  'pages/product/goods',
  'pages/shareorder/ordercopartner/ordercopartner',
  'pages/shop/index',
  'pages/tuandian/detail',
  'pages/user/auth/sendRegister',
  'pages/user/huiyuan/shengji',
  'pages/user/xuexi/School',
  'pages/user/xuexi/xuanchuan',
]
/** … or by a code on a counter or on goods, to a cashier or a red packet. */
const printed = /^pages\/(payment(?!\w*JieGuo)\w+|openRed\/index\d?|ReceiveRedEnvelopes)$/

let config: ResolvedConfig

/** Makes what the document brings itself, for the same servers and browsers as the app. */
async function make(rolldownOptions: Rolldown.RolldownOptions) {
  const built = await build({
    configFile: false,
    logLevel: 'error',
    mode: config.mode,
    resolve: { alias: config.resolve.alias },
    css: { postcss: config.css.postcss },
    build: {
      target: config.build.target,
      write: false,
      rolldownOptions: { checks: config.build.rolldownOptions.checks, ...rolldownOptions },
    },
  })
  return (built as Rolldown.RolldownOutput).output
}

async function ahead() {
  const [{ code }] = await make({ input: 'src/ahead.ts', output: { format: 'iife' } })
  return code
}

/** What these classes do. The build makes such styles smaller, but only in files. */
async function stylesOf(classes: string) {
  const uno = await createGenerator(looks)
  const { css } = await uno.generate(classes)
  const name = 'classes.css'
  const made = await make({ input: name, plugins: [{ name, resolveId: id => id, load: () => css }] })
  return String(made.find(file => file.type === 'asset')!.source)
}

const chunksOf = (bundle: Bundle) => Object.values(bundle).filter(file => file.type === 'chunk')
const named = (chunks: Chunk[], name: string) => chunks.find(chunk => chunk.name === name)!

/** The chunks that have to be there before these can run, and they themselves. */
function neededFor(chunks: Chunk[], ...open: Chunk[]) {
  const needed = new Set(open)
  for (const { imports } of needed)
    for (const chunk of chunks) if (imports.includes(chunk.fileName)) needed.add(chunk)
  return needed
}

/** The first load, and the pages that most links and codes lead to: the document brings their styles. */
function earlyChunks(chunks: Chunk[]) {
  const linked = named(chunks, 'linked')
  const pages = chunks.filter(
    ({ fileName, moduleIds }) => linked.dynamicImports.includes(fileName) && moduleIds.every(isQuick),
  )
  return neededFor(chunks, linked, ...pages)
}

const styleOf = (bundle: Bundle, names: Iterable<string>) =>
  [...names].map(name => String((bundle[name] as Rolldown.OutputAsset).source).replace(unshared, '')).join('')

/**
 * What shows before the app is there: home's frame, or the red packet that a code leads to, which needs no more. Other
 * links have a line of text in that place: drawing it, phones get their letters ready for the page.
 */
function frames(bundle: Bundle) {
  const [home, packet] = ['frame', 'packet'].map(name =>
    readFileSync(`scripts/${name}.html`, 'utf8')
      .replace(/<!--.*?-->|(?<=>)\s+(?=<)/gs, '')
      .replace(/\s+/g, ' '),
  )
  const { importedCss } = named(chunksOf(bundle), 'packet').viteMetadata!
  // Home brings the drawing that both show.
  const icons = /@layer icons\{([^{}]*\{[^}]*\})*\}/g
  const show = `{
    const packet = document.querySelector('template')
    if (/^#.pages.openRed.index/.test(location.hash)) document.querySelector('.home-frame').replaceWith(packet.content)
  }`
  return {
    html: `${home}
      <template><div class="frame"><section class="page"><div class="scroller">${packet}</div></section></div></template>
      <script>${show}</script>`,
    css: `${styleOf(bundle, importedCss).replace(icons, '')}
      body>.frame{position:absolute;inset:0 0 auto}
      .frame~#app>.frame{background:none}
      .linked .home-frame>*{display:none}
      .linked .home-frame:before{content:'正在打开…';display:block;padding-top:40vh;color:${second};text-align:center}`,
  }
}

/**
 * The first load stays as it is, however many pages there are. The document brings home's frame and the styles of all
 * that can be seen before another page than home opens. To those who come by a link to another page, it tells at once of
 * the files that this one needs.
 */
export const firstLoad: Plugin = {
  name: 'first-load',
  configResolved(resolved) {
    config = resolved
  },
  generateBundle: {
    order: 'pre',
    handler(_, bundle) {
      const chunks = chunksOf(bundle)
      const early = earlyChunks(chunks)
      // Whatever opens later has its styles among those of the whole app.
      const whole = named(chunks, 'views').viteMetadata!.importedCss
      for (const chunk of chunks)
        if (!early.has(chunk))
          chunk.viteMetadata!.importedCss = new Set([...whole, ...chunk.viteMetadata!.importedCss])
      const { importedCss } = chunks.find(chunk => chunk.isEntry)!.viteMetadata!
      styles = styleOf(bundle, importedCss)
      // Other files would ask for them once more.
      for (const name of importedCss) delete bundle[name]
      importedCss.clear()
    },
  },
  async transformIndexHtml(html, { bundle }) {
    if (!bundle) return
    const chunks = chunksOf(bundle)
    const frame = frames(bundle)
    const seen = [frame.html, ...[...earlyChunks(chunks)].map(({ code }) => code)].join('\n')

    /** What has to be there before a page opens, apart from the first load. */
    function filesOf(...open: typeof chunks) {
      const files = [...neededFor(chunks, ...open)]
        .filter(chunk => !chunk.isEntry)
        .flatMap(({ fileName, viteMetadata }) => [fileName, ...viteMetadata!.importedCss])
      return [...new Set(files)]
    }
    const always = filesOf(named(chunks, 'linked'))
    const quick = [...named(chunks, 'linked').code.matchAll(/"\.\/(pages\/[^"]+)\.vue":/g)].map(
      ([, page]) => page!,
    )
    const views = new Map(
      chunks
        .filter(chunk => !chunk.isEntry)
        .flatMap(chunk =>
          chunk.moduleIds.flatMap(id => {
            const [, page] = /\/src\/(pages\/.+)\.vue$/.exec(id) ?? []
            return page ? [[page, chunk] as const] : []
          }),
        ),
    )
    const own = [...views].flatMap(([page, view]) => {
      if (!shared.includes(page as Route) && !printed.test(page)) return []
      const list = quick.includes(page) ? [] : [named(chunks, 'views')]
      // Printed codes lead to a cashier by way of another page.
      const next = page.includes('Zhongzhuan') ? [views.get('pages/paymentWechat')!] : []
      return [[page, filesOf(view, ...next, ...list).filter(file => !always.includes(file))]]
    })
    const preload = `{
      const page = /^#.(pages.[^?]+)/.exec(location.hash)?.[1] ?? 'pages/index'
      if (page !== 'pages/index') {
        document.documentElement.classList.add('linked')
        window.linked = ${JSON.stringify(Object.fromEntries(quick.map(page => [page, pages[page as Route]])))}
        for (const file of [...${JSON.stringify(always)}, ...(${JSON.stringify(Object.fromEntries(own))}[page] ?? [])])
          document.head.append(Object.assign(document.createElement('link'), {
            ...(file.endsWith('.js') ? { rel: 'modulepreload' } : { rel: 'preload', as: 'style' }),
            href: '/' + file,
            crossOrigin: '',
          }))
      }
    }`
    const looksOfAll = `<style>${unshared}${await stylesOf(seen)}${styles}${frame.css}</style>`
    const [app = ''] = html.match(/<script type="module".*?<\/script>/) ?? []
    const contents = `<script>if (!window.isLeaving) {${await ahead()}}${preload}</script>`
    // The app is asked for first. Its contents come behind the styles: a browser would draw once more between the two.
    // They are asked for before the files of a linked page: browsers fetch no more than six things at a time.
    return html
      .replace(app, '')
      .replace(/<style>.*?<\/style>/s, '')
      .replace('<head>', start => `${start}${app}`)
      .replace('</head>', end => looksOfAll + contents + end)
      .replace('<div id="app">', app => frame.html + app)
  },
}

/**
 * Nearly all functions that come before the first page stands are called at once. Told so by the first line of their
 * file, browsers prepare them while that still comes in, beside the main thread. Otherwise they begin when each is called.
 */
export const preparedEarly: Plugin = {
  name: 'prepared-early',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const chunk of earlyChunks(chunksOf(bundle)))
        chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`
    },
  },
}
