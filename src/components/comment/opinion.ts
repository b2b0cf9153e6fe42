import { reactive } from 'vue'
import type { GoodsReview, ShopRating } from '@/api/comment'
import type { OrderGoods } from '@/api/order'
import { usePictures } from '@/ui/forms/pictures'

const rowOf = ({ id, goods_id, difference, image, title }: OrderGoods) =>
  reactive({
    goods: { id, goods_id, difference, image, title },
    state: 0 as GoodsReview['state'],
    comment: '',
    pictures: usePictures(4),
  })

const blank = () => ({
  shop: reactive<ShopRating>({ describe: 0, logistics: 0, service: 0, deliver: 0 }),
  rows: new Map<number, ReturnType<typeof rowOf>>(),
})

const opinions = new Map<string, ReturnType<typeof blank>>()

/** What somebody writes about an order. Until it is sent it outlives the page: who leaves that for a moment goes on. */
export function useOpinion(key: string) {
  const opinion = opinions.get(key) ?? blank()
  opinions.set(key, opinion)
  const { shop, rows } = opinion
  return {
    shop,
    about(line: OrderGoods) {
      const row = rows.get(line.id) ?? rowOf(line)
      rows.set(line.id, row)
      return row
    },
    sent: () => opinions.delete(key),
  }
}
