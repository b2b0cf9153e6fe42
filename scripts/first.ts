import { createGenerator } from 'unocss'
import type { Plugin } from 'vite'
import looks, { inRem } from '../uno.config.ts'

/** Styles that the document brings itself. */
let styles = ''

/**
 * The first load stays as it is, however many pages there are. The document brings the styles of all that can be seen
 * before another page than home opens. To those who come by a link to another page, it tells at once of what every page
 * needs.
 */
export const firstLoad: Plugin = {
  name: 'first-load',
  generateBundle: {
    order: 'pre',
    handler(_, bundle) {
      const entry = Object.values(bundle).find(file => file.type === 'chunk' && file.isEntry)
      const { importedCss } = entry!.viteMetadata!
      const sheets = [...importedCss].map(name => bundle[name])
      styles = sheets.map(sheet => (sheet?.type === 'asset' ? sheet.source : '')).join('')
      // Other files would ask for them once more.
      for (const name of importedCss) delete bundle[name]
      importedCss.clear()
    },
  },
  async transformIndexHtml(html, { bundle }) {
    if (!bundle) return
    const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
    const early = new Set(chunks.filter(chunk => chunk.isEntry))
    for (const { name, imports, dynamicImports } of early)
      if (name !== 'views')
        for (const chunk of chunks)
          if ([...imports, ...dynamicImports].includes(chunk.fileName)) early.add(chunk)
    const uno = await createGenerator(looks)
    const { css } = await uno.generate([...early].map(({ code }) => code).join('\n'), { minify: true })

    const links = chunks
      .filter(({ name }) => name === 'views' || name === 'shared')
      .flatMap(({ fileName, viteMetadata }) => [
        { rel: 'modulepreload', href: `/${fileName}` },
        ...[...viteMetadata!.importedCss].map(file => ({ rel: 'preload', as: 'style', href: `/${file}` })),
      ])
    const preload = `if (!/^(#.pages.index\\b.*)?$/.test(location.hash))
      for (const link of ${JSON.stringify(links)})
        document.head.append(Object.assign(document.createElement('link'), { ...link, crossOrigin: '' }))`
    return {
      html: html.replace('</style>', () => `${inRem(css)}${styles}</style>`),
      // Behind the encoding, which is looked for in the first 1024 bytes only.
      tags: [{ tag: 'script', children: preload, injectTo: 'head' }],
    }
  },
}
