import { readdirSync } from 'node:fs'
import vue from '@vitejs/plugin-vue'
import type { AcceptedPlugin } from 'postcss'
import unocss from 'unocss/vite'
import { defineConfig } from 'vitest/config'
import { sandbox } from './sandbox/plugin.ts'
import { neededByLinks } from './scripts/chunks.ts'
import { contract } from './scripts/contract.ts'
import { deployment } from './scripts/deployment.ts'
import { firstLoad, preparedEarly } from './scripts/firstLoad.ts'
import { iconImports, icons } from './scripts/icons.ts'
import { licences } from './scripts/licences.ts'
import { namedByMaking } from './scripts/making.ts'
import { packed, sendsPacked } from './scripts/packed.ts'
import { headers, protection } from './scripts/protection.ts'
import { storage } from './scripts/storage.ts'
import { vueAhead } from './scripts/vue.ts'
import { inRem } from './uno.config.ts'

const rpx: AcceptedPlugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    declaration.value = inRem(declaration.value)
  },
}

/** Chrome knows the height between its own bars since 108. Older ones take that with the bars for it. */
const olderHeights: AcceptedPlugin = {
  postcssPlugin: 'older-heights',
  Once(root) {
    root.walkDecls(/^(?!--)/, declaration => {
      const value = declaration.value.replaceAll('dvh', 'vh')
      if (value !== declaration.value) declaration.cloneBefore({ value })
    })
  },
}

const pages = readdirSync('src/pages', { recursive: true }).filter(file =>
  String(file).endsWith('.vue'),
).length

export default defineConfig({
  plugins: [
    contract,
    icons,
    firstLoad,
    preparedEarly,
    vueAhead,
    protection(),
    deployment,
    licences,
    vue({
      // With these, what a test has drawn wears the styles of the built app, too.
      features: { optionsAPI: false, componentIdGenerator: 'filepath' },
      template: { compilerOptions: { isCustomElement: tag => tag === 'wx-open-launch-weapp' } },
    }),
    iconImports,
    unocss({ inspector: false }),
    sandbox(),
    namedByMaking,
    packed,
    sendsPacked,
    storage,
  ],
  resolve: { alias: { '@': `${import.meta.dirname}/src` } },
  css: { postcss: { plugins: [rpx, olderHeights] } },
  server: { host: true, headers },
  preview: { host: true },
  build: {
    // The oldest browsers that the app supports, of September 2022. `lib` in tsconfig.app.json is what these have.
    target: ['chrome105', 'safari16'],
    assetsInlineLimit: 2048,
    // Without it, the oldest browsers fetch some files a little later.
    modulePreload: { polyfill: false },
    // Only those who go live fetch the encoder of this size.
    chunkSizeWarningLimit: 1000,
    rolldownOptions: {
      checks: { bundlerTimings: false },
      output: {
        // The document names some 160 files, and a letter less in each is felt there.
        chunkFileNames: 'assets/[name]-[hash:7].js',
        assetFileNames: 'assets/[name]-[hash:7][extname]',
        codeSplitting: {
          groups: [
            // This one goes into the document: see `scripts/vue.ts`.
            { name: 'vue', test: /node_modules\/@?vue\//, priority: 4 },
            { name: 'first', tags: ['$initial'], priority: 3 },
            // What many pages need comes in one file, not in many small ones. The pages that most links lead to wait for
            // less than that.
            { name: neededByLinks, minShareCount: Math.ceil(pages / 10), priority: 2.5 },
            { name: 'shared', minShareCount: Math.ceil(pages / 10), priority: 2 },
            // So does what comes first after a link or a code: browsers fetch six files at a time, and each takes a
            // slow network 0.15 s.
            { name: 'background', test: /src\/background\.ts$/, priority: 1 },
            { name: 'linked', test: /src\/(linked|platform\/fill)\.ts$/, priority: 1 },
            { name: 'goods', test: /pages\/product\/goods\.vue/, priority: 1 },
            { name: 'counter', test: /components\/counter\/Cashier\.vue/, priority: 1 },
            { name: 'packet', test: /components\/packets\/LinkedPacket\.vue/, priority: 1 },
            { name: 'store', test: /pages\/shop\/index\.vue/, priority: 0.5 },
          ],
        },
      },
    },
  },
  test: {
    silent: 'passed-only',
    // Since version 25 Node has a storage of its own, which would stand in the place of the page's.
    execArgv: 'localStorage' in globalThis ? ['--no-experimental-webstorage'] : [],
    // A busy machine takes a while to load modules afresh.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    projects: [
      { extends: true, test: { name: 'app', include: ['src/**/*.test.ts'], environment: 'happy-dom' } },
      {
        extends: true,
        test: { name: 'sandbox', include: ['{sandbox,scripts}/**/*.test.ts'], environment: 'node' },
      },
    ],
  },
})
