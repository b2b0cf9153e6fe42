import type { Component } from 'vue'
import * as contract from 'virtual:contract/linked'
import { filler } from './platform/fill'
import { answers } from './platform/request'

// What the document has asked for waits for no other file to be whole.
answers.completeAhead = filler(contract)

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
