import { expect, test } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import type { GoodsCard } from '@/api/product'
import { freeShop } from '@/api/shop'
import Product from './Product.vue'

const goods: GoodsCard = {
  id: 7,
  title: '桂花乌龙',
  image: '/tea.png',
  price: '128.00',
  underlined_price: '198.00',
  dz_redpacket: '12.61',
  shop_id: 4,
  shop: { isself: 0 },
  is_ladder: 0,
  people_num: 3,
  comment: 3,
  praise: 2,
}
const free = { ...goods, shop_id: freeShop }

async function words(props: Record<string, unknown>) {
  const html = await renderToString(createSSRApp(Product, props))
  return html
    .replace(/<!--.*?-->/g, '')
    .replace(/<[^>]*>/g, ' ')
    .split(/\s+/)
    .filter(Boolean)
    .join(' ')
}

const waterfall = { dataStyle: 'col-2-10' }
const list = { dataStyle: 'col-1-10' }
const bought = '￥ 128 .00 零售价:￥198.00'
const gains = '自购省 ￥70 最高补贴 ￥63.05'

test.each([
  [{ ...waterfall, dataList: [goods] }, `联盟 桂花乌龙 ${bought} ${gains}`],
  [{ ...waterfall, dataList: [{ ...goods, shop: { isself: 1 } }] }, `优选 桂花乌龙 ${bought} ${gains}`],
  [{ ...waterfall, dataList: [free] }, '包邮 免费 桂花乌龙 免费领取'],
  [{ ...waterfall, dataList: [free], module: true }, '免费 桂花乌龙 ￥ 128 .00'],
  [{ ...waterfall, dataList: [goods], dataType: 'groups' }, `联盟 3人拼团 桂花乌龙 ${bought} ${gains}`],
  [{ ...list, dataList: [free], dataType: 'groups' }, `免费 桂花乌龙 12.61+ Dovena红包 ${bought}`],
  [
    { ...list, dataList: [{ ...goods, isLive: { id: 1 } }], module: true },
    '联盟 桂花乌龙 LIVE ￥ 128 .00 3 评价 66% 好评',
  ],
  [{ ...list, dataList: [{ ...goods, comment: 0, praise: 0 }], module: true }, /0 评价 0% 好评$/],
  [{ ...waterfall, dataList: [] }, ''],
])('what a card says: %#', async (props, text) => {
  const found = await words(props)
  if (typeof text === 'string') expect(found).toBe(text)
  else expect(found).toMatch(text)
})
