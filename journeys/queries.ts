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
  'pages/apps/find/details/details': 'id=101',
  'pages/apps/find/details/video': 'id=601',
  'pages/apps/find/user/fans': 'id=900001',
  'pages/apps/find/user/follow': 'id=900001',
  'pages/apps/groups/goods': 'id=503',
  'pages/apps/groups/order/confirm': `data=${encodeURIComponent('[{"goods_id":1,"sku_id":101,"number":1,"type":"group"}]')}`,
  'pages/apps/find/details/live': 'id=1',
  'pages/apps/find/details/playback': 'id=2',
  'pages/article/details': 'id=14&title=服务协议',
  'pages/notice/chat': 'shop_id=4',
  'pages/page/index': 'id=2',
  'pages/product/comment': 'id=1',
  'pages/product/goods': 'id=1',
  'pages/rechargeshopping': 'shop_id=4',
  'pages/rechargeshoppingWx': 'shop_id=4',
  'pages/shop/index': 'id=4',
  'pages/shop/info': 'id=4',
  'pages/shop/product/list': 'shop_id=4',
  'pages/tuandian/detail': 'shop_id=4',
  'pages/tuandian/liuyan': 'shop_id=4',
  'pages/shopsys/aishops/logVideo': 'url="/demo/video/merchant.mp4"',
  'pages/shopsys/aishops/sinvitereg': 'invite_code=800003',
  'pages/shopsys/aishops/qrcode': 'qrcode="/assets/addons/corvex/img/common/group.png"',
  'pages/user/coupon/apply': 'id=202',
  'pages/user/complaint/complaint': 'id=401&type=1',
  'pages/user/newstorecenter/platbonus1': 'invite_code=800003&view_code=d3c7a6ccd19ac648',
  'pages/user/newstorecenter/platbonusdetail': `item=${encodeURIComponent('{"id":1,"ordersn":"71000","money":"38.00","redpacket":"5.70","shop":{"shopname":"山野茶铺"}}')}`,
  'pages/user/order/addorder': `data=${encodeURIComponent('[{"goods_id":1,"sku_id":101,"number":1}]')}`,
  'pages/ReceiveRedEnvelopes': 'code=fuqi2026',
  'pages/openRed/index': 'id=fu2026',
  'pages/openRed/material': `shopInfo=${encodeURIComponent('{"model":1,"redenvelope":"12.30"}')}`,
  'pages/page/end_live': 'id=8',
  'pages/page/copartnerDetail': 'user_id=4',
  'pages/page/copartner': 'invite_code=800003&share_code=690ba89f5aac3c5d',
  'pages/page/dovenaRed1': 'invite_code=800004&view_code=664e0e9fc994709f',
  'pages/page/shareXiaofeiBuTie': 'invite_code=800004&view_code=664e0e9fc994709f',
  'pages/user/getredpacket/recorddetail': `params=${encodeURIComponent('{"amount":"3.91","pay_type":1,"receivetime":1767225600}')}`,
  'pages/user/fuwu/ruzhuPersonal': 'shop_type=2',
  'pages/user/fuwu/ruzhuZiLiao': 'shop_type=1',
  'pages/user/fuwu/webView': 'lon=113.76&lat=34.74',
  'pages/user/hongbao/miji': 'type=1',
  'pages/user/huiyuan/orderList': 'id=1,2,36',
}

const merchant = '13800000003'

/** Who opens a page, or all those in a folder, where that isn't just any member. The first that fits counts. */
const visitors: Record<string, string> = {
  'pages/appshop/allyEarnings/': merchant,
  'pages/appshop/scEarnings/': merchant,
  'pages/appshop/shopEarnings/': merchant,
  'pages/appshop/zbEarnings/': merchant,
  'pages/shanghu/': merchant,
  'pages/shopsys/aishops/': merchant,
  'pages/user/hongbao/verifyLogs': merchant,
  'pages/user/money/HousingSubsidy': merchant,
  'pages/user/newstorecenter/': merchant,
  'pages/user/order/verify': merchant,
  'pages/user/redpacktransfer/': merchant,
}

export const visitorOf = (route: string) =>
  Object.entries(visitors).find(([path]) => route.startsWith(path))?.[1] ?? '13800000001'
