const cashiers = [
  'Wechat',
  'Wechat1',
  'Wechat5',
  'WechatAct',
  'Alipay',
  'Alipay1',
  'Alipay2',
  'Alipay5',
  'AlipayAct',
  'JiFen',
]

/** What a page needs in its address to show something; the sweep opens it like that. */
export const queries: Record<string, string> = {
  ...Object.fromEntries(cashiers.map(name => [`pages/payment${name}`, 'shopId=4'])),
  'pages/apps/groups/goods': 'id=503',
  'pages/apps/groups/order/confirm': `data=${encodeURIComponent('[{"goods_id":1,"sku_id":101,"number":1,"type":"group"}]')}`,
  'pages/article/details': 'id=14&title=服务协议',
  'pages/notice/chat': 'shop_id=4',
  'pages/page/index': 'id=2',
  'pages/product/comment': 'id=1',
  'pages/product/goods': 'id=1',
  'pages/shop/index': 'id=4',
  'pages/shop/info': 'id=4',
  'pages/shop/product/list': 'shop_id=4',
  'pages/user/coupon/apply': 'id=202',
  'pages/user/complaint/complaint': 'id=401&type=1',
  'pages/user/order/addorder': `data=${encodeURIComponent('[{"goods_id":1,"sku_id":101,"number":1}]')}`,
}
