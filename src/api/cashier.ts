/** Goods as the tills know them. Prices are shown as they come. */
export interface CashierGoods {
  goods_id: number
  goods_name: string
  goods_price_min: string
  stock_total: number
  /** The first has the price for members. Where there is none, the list may be left out. */
  skuList?: { vip_one_price: string }[]
}

/**
 * What the server of the tills is asked by people who count what is on the shelves. It has an address, staff and goods
 * of its own: ask it by `callCashier`.
 */
export interface CashierApi {
  'POST /cashier/passport/login': {
    send: { username: string; password: string; shop_id: string; type: 'h5' }
    data: { token: string }
  }
  'GET /cashier/goods/list': { send: { goodsBarCode: string }; data: { list?: { data?: CashierGoods[] } } }
  'POST /cashier/goods/checkStock': { send: { goodsId: number; stock: string }; data: null }
}
