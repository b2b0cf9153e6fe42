import vue from '@vitejs/plugin-vue'
import type { AcceptedPlugin } from 'postcss'
import unocss from 'unocss/vite'
import { defineConfig } from 'vitest/config'
import { sandbox } from './sandbox/plugin.ts'
import { homeAtOnce } from './scripts/home.ts'
import { iconImports, icons } from './scripts/icons.ts'
import { inRem } from './uno.config.ts'

const rpx: AcceptedPlugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    declaration.value = inRem(declaration.value)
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
    unocss({ inspector: false }),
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
