import vue from '@vitejs/plugin-vue'
import type { AcceptedPlugin } from 'postcss'
import unocss from 'unocss/vite'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { sandbox } from './sandbox/plugin.ts'
import { iconImports, icons } from './scripts/icons.ts'

/** Lengths in rpx are 1/750 of the screen's width; the root font size is 100 of them. */
const rpx: AcceptedPlugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    declaration.value = declaration.value.replace(/([\d.]+)rpx\b/g, (_, length) => `${length / 100}rem`)
  },
}

/** The home tab comes along with the start-up code instead of after it. */
const homeAtOnce: Plugin = {
  name: 'home-at-once',
  transformIndexHtml(_, { bundle = {} }) {
    const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
    const needed = new Set(chunks.filter(chunk => chunk.facadeModuleId?.endsWith('/src/pages/index.vue')))
    for (const { imports } of needed)
      for (const chunk of chunks) if (imports.includes(chunk.fileName)) needed.add(chunk)
    const styles = [...needed].flatMap(chunk => [...(chunk.viteMetadata?.importedCss ?? [])])
    const link = (file: string, attrs: object) => ({
      tag: 'link',
      attrs: { ...attrs, href: `/${file}`, crossorigin: true },
    })
    return [
      ...[...needed].map(chunk => link(chunk.fileName, { rel: 'modulepreload' })),
      ...[...new Set(styles)].map(file => link(file, { rel: 'preload', as: 'style' })),
    ]
  },
}

export default defineConfig({
  plugins: [
    icons,
    homeAtOnce,
    vue({
      features: { optionsAPI: false },
      template: { compilerOptions: { isCustomElement: tag => tag === 'wx-open-launch-weapp' } },
    }),
    iconImports,
    unocss(),
    sandbox(),
  ],
  resolve: { alias: { '@': `${import.meta.dirname}/src` } },
  css: { postcss: { plugins: [rpx] } },
  server: { host: true },
  preview: { host: true },
  build: { assetsInlineLimit: 2048 },
  test: {
    silent: 'passed-only',
    projects: [
      { extends: true, test: { name: 'app', include: ['src/**/*.test.ts'], environment: 'happy-dom' } },
      { extends: true, test: { name: 'sandbox', include: ['sandbox/**/*.test.ts'], environment: 'node' } },
    ],
  },
})
