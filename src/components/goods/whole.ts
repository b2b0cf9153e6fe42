import type { Goods } from '@/api/product'

/** Goods with all lists that a server may leave out where they are empty. */
export const whole = <
  G extends Pick<Goods, 'follow' | 'shop' | 'images' | 'spu' | 'shop_recommend' | 'comment_list'>,
>(
  goods: G & { sku: { difference: string[]; stock: number }[] },
): G => ({
  ...goods,
  follow: goods.follow ?? false,
  images: goods.images ?? [],
  spu: goods.spu ?? [],
  sku: (goods.sku ?? []).map(sku => ({ ...sku, difference: sku.difference ?? [], stock: sku.stock ?? 0 })),
  shop_recommend: goods.shop_recommend ?? [],
  shop: { ...goods.shop, service_ids: goods.shop?.service_ids ?? [] },
  comment_list: { ...goods.comment_list, tag: goods.comment_list?.tag ?? {} },
})
