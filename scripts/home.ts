import { createGenerator } from 'unocss'
import type { Plugin, Rolldown } from 'vite'
import looks, { inRem } from '../uno.config.ts'

/**
 * The home tab comes along with the start-up code instead of after it, and the document brings the styles of all that can
 * be seen before another page opens. So the first load stays as it is, however many pages there are.
 */
export const homeAtOnce: Plugin = {
  name: 'home-at-once',
  async transformIndexHtml(_, { bundle }) {
    if (!bundle) return
    const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
    const reach = (start: string, links: (chunk: Rolldown.OutputChunk) => string[]) => {
      const found = new Set(chunks.filter(chunk => chunk.facadeModuleId?.endsWith(start)))
      for (const chunk of found)
        for (const next of chunks) if (links(chunk).includes(next.fileName)) found.add(next)
      return [...found]
    }
    const home = reach('/src/pages/index.vue', chunk => chunk.imports)
    const early = reach('/index.html', ({ name, imports, dynamicImports }) =>
      name === 'views' ? [] : [...imports, ...dynamicImports],
    )
    const uno = await createGenerator(looks)
    const { css } = await uno.generate(early.map(({ code }) => code).join('\n'), { minify: true })
    const link = (file: string, attrs: object) => ({
      tag: 'link',
      attrs: { ...attrs, href: `/${file}`, crossorigin: true },
    })
    const sheets = new Set(home.flatMap(chunk => [...(chunk.viteMetadata?.importedCss ?? [])]))
    return [
      { tag: 'style', children: inRem(css) },
      ...home.map(chunk => link(chunk.fileName, { rel: 'modulepreload' })),
      ...[...sheets].map(file => link(file, { rel: 'preload', as: 'style' })),
    ]
  },
}
