import type { CheckoutProduct, CheckoutShop } from '@/api/order'

/** What is ordered, shop by shop. `more` is what one way to buy tells of a product besides. */
export const placedShops = <More extends object>(
  shops: CheckoutShop[],
  more: (product: CheckoutProduct) => More,
) =>
  shops.map(({ shop_id, remarks, products }) => ({
    shop_id,
    remarks,
    coupon_id: 0 as const,
    products: products.map(product => ({
      goods_id: product.id,
      number: product.number,
      sku_id: product.sku.id,
      freight_id: product.freight_id,
      ...more(product),
    })),
  }))
