import vue from '@vitejs/plugin-vue'
import type { AcceptedPlugin } from 'postcss'
import unocss from 'unocss/vite'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { sandbox } from './sandbox/plugin.ts'

/** Lengths in rpx are 1/750 of the screen's width; the root font size is 100 of them. */
const rpx: AcceptedPlugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    declaration.value = declaration.value.replace(/([\d.]+)rpx\b/g, (_, length) => `${length / 100}rem`)
  },
}

/** Vant's icon font weighs 32 KB wherever an icon appears. Ours stand in for it: see `vantIcons` in uno.config.ts. */
const noIconFont: Plugin = {
  name: 'no-icon-font',
  enforce: 'pre',
  load: id =>
    id.endsWith('/vant/es/icon/index.css')
      ? '.van-icon{position:relative;display:inline-block}.van-icon::before{content:"";display:inline-block;vertical-align:-0.125em}'
      : undefined,
}

/** The home tab comes along with the start-up code instead of after it. */
const homeAtOnce: Plugin = {
  name: 'home-at-once',
  transformIndexHtml: (_, { bundle = {} }) => {
    const home = Object.values(bundle).find(
      chunk => chunk.type === 'chunk' && chunk.facadeModuleId?.endsWith('/src/pages/index.vue'),
    )
    if (home?.type !== 'chunk') return []
    return [
      ...[home.fileName, ...home.imports].map(file => ({ rel: 'modulepreload', href: `/${file}` })),
      ...[...(home.viteMetadata?.importedCss ?? [])].map(file => ({
        rel: 'preload',
        as: 'style',
        href: `/${file}`,
      })),
    ].map(attrs => ({ tag: 'link', attrs: { ...attrs, crossorigin: attrs.rel === 'modulepreload' } }))
  },
}

export default defineConfig({
  plugins: [
    noIconFont,
    homeAtOnce,
    vue({ template: { compilerOptions: { isCustomElement: tag => tag === 'wx-open-launch-weapp' } } }),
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
