import type { ChatOrder, Contents, Message as Body } from '../../src/api/chat'
import { record } from '../answers/order'
import { deliver, isOnline } from '../connections'
import { isUpload } from '../ownUploads'
import type { World } from '../world'
import { chatGoods, frameOf, readMessages, writeMessage } from '../world/chat/messages'
import { personById } from '../world/people/people'
import { merchantOf } from '../world/merchants/merchants'
import type { FrameHandler } from '.'

/** A person's orders as messages show them, the latest first. */
export const chatOrders = (world: World, user: number, shop?: number): ChatOrder[] =>
  world.orders
    .filter(order => order.user === user && order.type === 'goods' && !order.deleted)
    .filter(({ shop_id }) => shop_id === (shop ?? shop_id))
    .sort((a, b) => b.since.unpaid! - a.since.unpaid!)
    .map(order => {
      const { id, order_no, state, goods } = record(world, order)
      const rows = goods.map(({ image, title, price, number, difference, refund_status }) => ({
        image,
        title,
        price,
        number,
        difference,
        refund_status,
      }))
      return { id, order_no, state, goods: rows }
    })

const isSize = (value: unknown) => Number.isFinite(value) && Number(value) > 0

/** What a message may hold. Goods and orders are shown as they are, whatever the phone says of them. */
const contents: {
  [Kind in keyof Contents]: (world: World, sent: Contents[Kind], sender: number) => Contents[Kind] | undefined
} = {
  text: (_, { text }) => (text.trim() ? { text: text.slice(0, 300) } : undefined),
  img: (_, { url, w, h }) => (isUpload(url, 'image') && isSize(w) && isSize(h) ? { url, w, h } : undefined),
  voice: (_, { url, length }) =>
    isUpload(url, 'audio') && isSize(length) && length <= 60 ? { url, length } : undefined,
  goods: (world, { id }) => chatGoods(world, id),
  order: (world, { id }, sender) => chatOrders(world, sender).find(order => order.id === id),
}

/** What of a message may be kept. */
export function read(world: World, message: unknown, sender: number) {
  const { type, content } = Object(message) as { type: keyof Contents; content: unknown }
  if (!Object.hasOwn(contents, type)) return
  const held = contents[type](world, Object(content) as never, sender)
  return held && ({ type, content: held } as Body)
}

/** A message from one person to another. Shops whose owner is away answer by themselves. */
export const chatFrame: FrameHandler = ({ world, visitor }, { to_id, message }) => {
  const to = personById(world, Number(to_id))
  const body = visitor && read(world, message, visitor.id)
  if (!body || !to || to === visitor) return
  say(world, visitor.id, to.id, body)
  if (merchantOf(world, to.id) && !isOnline(world, to.id))
    setTimeout(answer, 1200, world, to.id, visitor.id, body)
}

export const say = (world: World, from: number, to: number, message: Body) =>
  deliver(world, to, frameOf(world, writeMessage(world, from, to, message)))

function answer(world: World, shop: number, customer: number, message: Body) {
  readMessages(world, shop, customer)
  say(world, shop, customer, { type: 'text', content: { text: wordsTo(message) } })
}

const words: [about: RegExp, words: string][] = [
  [/发货|几天|多久|物流|快递|到货/, '付款后48小时内发出，江浙沪次日达，其他地区2到4天[卡车]'],
  [/优惠|便宜|活动|券|红包/, '商品页可以领店铺券，领了券再下单更划算，还返Dovena红包[红包]'],
  [/退|换|坏|破|质量/, '确认收货前都可以申请退款，拍张照片发给我，马上为您处理'],
  [/尺码|大小|规格|颜色|几个/, '规格都在商品页里，拿不准的话告诉我您的需求，我帮您选[OK]'],
  [/谢|好的|嗯|ok/i, '不客气，有需要随时找我[玫瑰]'],
]

function wordsTo({ type, content }: Body) {
  if (type === 'goods') return `“${content.title}”有现货的，今天下单今天就能安排[微笑]`
  if (type === 'order') return `订单${content.order_no}收到，我这就帮您查一下，请稍等`
  if (type !== 'text') return '收到啦，我看一下，马上回复您'
  return words.find(([about]) => about.test(content.text))?.[1] ?? '您好，在的！请问有什么可以帮您？[微笑]'
}
