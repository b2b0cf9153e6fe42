import type { Component } from 'vue'

/**
 * Pages that most links and codes lead to. They don't wait for the list of all pages, which grows with the app: the
 * document tells how their windows look (`scripts/firstLoad.ts`).
 */
export const linked = import.meta.glob<{ default: Component }>([
  './pages/openRed/index*.vue',
  './pages/payment{Wechat,Alipay,Zhongzhuan}*.vue',
  './pages/product/goods.vue',
  './pages/shop/index.vue',
])
