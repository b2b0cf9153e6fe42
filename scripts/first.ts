import { createGenerator } from 'unocss'
import type { Plugin } from 'vite'
import looks, { inRem } from '../uno.config.ts'

/**
 * The first load stays as it is, however many pages there are. The document brings the styles of all that can be seen
 * before another page than home opens. To those who come by a link to another page, it tells at once of what every page
 * needs.
 */
export const firstLoad: Plugin = {
  name: 'first-load',
  async transformIndexHtml(_, { bundle }) {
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
    return [
      { tag: 'style', children: inRem(css) },
      { tag: 'script', children: preload },
    ]
  },
}
