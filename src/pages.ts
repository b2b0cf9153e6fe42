import { alarm, brand, wash } from './palette.ts'

/** How a page's window looks. What is left out is the default. */
export interface PageWindow {
  title?: string
  /** One of the five pages of the tab bar: back leaves the app. */
  tab?: true
  /** The title bar: the app's white one, a clear one over the content, the page's own, or none at all. */
  bar?: 'own' | 'floating' | 'none'
  /** Guests see nothing there. It sends nobody to the login; whoever turns back from the login skips this page. */
  login?: true
  /** People come to type: the keyboard comes with it. */
  typing?: true
  /** Lies over the page below, which stays visible. */
  overlay?: true
  /** How it comes, if not from the side. */
  enter?: 'fade' | 'blink' | 'rise'
  /** Pulling down refreshes. */
  refresh?: true
  /** The page itself doesn't scroll. */
  still?: true
  /** How far from its end, in px, a page asks for more. */
  reach?: number
  /** Colours of the title text and of the bar. */
  front?: string
  back?: string
}

const table = {
  // Home comes before this list: `main.ts` tells how its window looks.
  'pages/index': {},
  'pages/freeshop': { tab: true, bar: 'own', refresh: true, back: wash },
  'pages/index1': { bar: 'own', refresh: true },
  'pages/indexs': { tab: true, bar: 'own', back: wash },
  'pages/livepush': { bar: 'own' },
  'pages/category': { title: '分类', bar: 'own', still: true },
  'pages/find': { bar: 'own', still: true },
  'pages/dataInfo': { title: '我的合伙人', bar: 'own', back: wash, login: true },
  'pages/cart': { title: '购物车', bar: 'own' },
  'pages/user': { title: '用户中心', tab: true, bar: 'own', refresh: true, back: wash },
  'pages/user1': { title: '用户中心', bar: 'own', refresh: true },
  'pages/users': { title: '用户中心备份副本', bar: 'own', refresh: true },
  'pages/finds': { title: '直播', bar: 'own', still: true },
  'pages/AnchorHomepage': { title: '', bar: 'own', refresh: true },
  'pages/webView': { title: '', bar: 'own', refresh: true },
  'pages/webViews': { title: '', bar: 'own', refresh: true },
  'pages/fishZhongzhuan': { title: '', bar: 'own', refresh: true },
  'pages/tuandian': { title: '全部数店', tab: true, bar: 'own', refresh: true },
  'pages/paymentWechat': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentWechat1': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentWechat5': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentWechatAct': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentWechatAct2': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentAlipay': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentAlipayAct': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentAlipay1': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentAlipay2': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentAlipay5': { title: 'DovenaKTZ', bar: 'own', still: true },
  'pages/paymentJiFen': { title: 'Dovena消费券', bar: 'own', still: true },
  'pages/paymentZhongzhuan': { title: '', bar: 'own', still: true },
  'pages/paymentZhongzhuanAct': { title: '', bar: 'own', still: true },
  'pages/paymentJieGuo': { title: '支付详情', bar: 'own', still: true },
  'pages/paymentAliJieGuoAct': { title: '支付详情', bar: 'own', still: true },
  'pages/paymentJieGuoJiFen': { title: '支付详情', bar: 'own', still: true },
  'pages/paymentweChatJieGuo': { title: '支付详情', bar: 'own', still: true },
  'pages/paymentweChatJieGuo1': { title: '支付详情', bar: 'own', still: true },
  'pages/TpaymentweChatJieGuo': { title: '支付详情', bar: 'own', still: true },
  'pages/paymentweChatJieGuoAct': { title: '支付详情', bar: 'own', still: true },
  'pages/ReceiveRedEnvelopes': { bar: 'own' },
  'pages/survey': { title: '问券调查' },
  'pages/Tzhongzhuan': { title: '公众号登录' },
  'pages/pgreenCode': { bar: 'own' },
  'pages/predCode': { bar: 'own' },
  'pages/z_test': { title: '公共测试', bar: 'own' },
  'pages/rechargeshopping': { title: '充值', bar: 'own' },
  'pages/rechargeshoppingWx': { title: '充值', bar: 'own' },
  'pages/shopRechargeResultWx': { title: '充值', bar: 'own' },
  'pages/shopRechargeResultAli': { title: '充值', bar: 'own' },
  'pages/scanQrcode/login': { title: '登录' },
  'pages/scanQrcode/scanQrcode': { title: '扫一扫' },

  'pages/upgrade-center/pages/upgrade-popup': { bar: 'none', overlay: true, enter: 'fade', still: true },

  'pages/gift/index': { bar: 'own' },
  'pages/gift/followgzh': { bar: 'own' },
  'pages/gift/followgzh1': { bar: 'own' },
  'pages/gift/special': { bar: 'own' },
  'pages/gift/receive': { bar: 'own' },
  'pages/gift/regvip': { title: '注册升级会员' },
  'pages/gift/regvip1': { title: '注册升级会员' },
  'pages/gift/gzh': { title: '关注公众号', bar: 'own' },
  'pages/gift/gzh1': { title: '关注公众号', back: wash },

  'pages/phoneBill/phoneBill': { title: '话费充值', bar: 'own', login: true },
  'pages/phoneBill/phoneBill_log': { title: '话费礼金卡明细', login: true },
  'pages/phoneBill/orderBill': { title: '订单记录', login: true },

  'pages/eleChargeBill/eleChargeBill': { title: '电费充值', bar: 'own', login: true },
  'pages/eleChargeBill/eleChargeBill_log': { title: '电费礼金卡明细', login: true },
  'pages/eleChargeBill/orderEleChargeBill': { title: '订单记录', login: true },

  'pages/dataDetail/detail': { title: '' },
  'pages/dataDetail/exchange': { title: '闪兑', front: '#ffffff', back: alarm },
  'pages/dataDetail/honour': { title: '承兑订单', front: '#ffffff', back: alarm },
  'pages/dataDetail/info': { title: '数据明细' },

  'pages/tuandian/detail': { title: '数店详情', bar: 'own' },
  'pages/tuandian/dataRiBao': { title: '数据日报', login: true },
  'pages/tuandian/addressList': { title: '选择城市' },
  'pages/tuandian/AllFuWu': { title: '全部服务' },
  'pages/tuandian/liuyan': { title: '写留言' },
  'pages/tuandian/search': { title: '搜索列表' },
  'pages/tuandian/classList': { title: '分类列表' },

  'pages/shanghu/kehuList': { title: '客户列表', login: true },
  'pages/shanghu/editGoods': { title: '商品编辑', login: true },
  'pages/shanghu/goodsList': { title: '商品列表', bar: 'own', login: true },
  'pages/shanghu/zhangbenInfo': { title: '账本明细', login: true },
  'pages/shanghu/shoukuanCode': { title: '收款码', bar: 'own', login: true },
  'pages/shanghu/setting': { title: '店铺设置', bar: 'own', login: true },
  'pages/shanghu/formsett': { title: '店铺信息设置', login: true },
  'pages/shanghu/hongbao': { title: '我的红包', login: true },

  'pages/cps/taobao': { title: '淘宝', bar: 'own' },
  'pages/cps/pinduoduo': { title: '拼多多', bar: 'own' },
  'pages/cps/pinduoduo1': { title: '拼多多', bar: 'own' },
  'pages/cps/jingdong': { title: '京东', bar: 'own' },
  'pages/cps/jingdong1': { title: '京东', bar: 'own' },
  'pages/cps/douyin': { title: '抖音', bar: 'own' },
  'pages/cps/search': { title: '' },
  'pages/cps/search1': { title: '' },
  'pages/cps/goods_detail': { title: '商品详情', bar: 'own' },
  'pages/cps/goods_detail1': { title: '商品详情', bar: 'own' },

  'pages/user/newstorecenter/index': { title: '数据中心', bar: 'own', back: wash, login: true },
  'pages/user/newstorecenter/tutor': { title: '我的好友', bar: 'own', back: wash, login: true },
  'pages/user/newstorecenter/shoppartner': { title: '数店合伙人', bar: 'own', back: wash, login: true },
  'pages/user/newstorecenter/platbonus': { title: '共享分红', bar: 'own', back: wash, login: true },
  'pages/user/newstorecenter/platbonus1': { title: '共享分红', bar: 'own', back: wash, login: true },
  'pages/user/newstorecenter/platbonusdetail': { title: '共享分红详情', login: true },
  'pages/user/newstorecenter/platbonusdzred': { title: '商家打折Dovena红包', login: true },
  'pages/user/newstorecenter/lianmeng': { title: '联盟商', login: true },
  'pages/user/newstorecenter/todayorder': { title: '今日订单', login: true },
  'pages/user/newstorecenter/todayfans': { title: '今日粉丝', login: true },
  'pages/user/newstorecenter/groupsendLogs': { title: '消息群发列表', login: true },

  'pages/user/couponlist/couponlist': { title: '优惠券列表', login: true },

  'pages/user/activeValue/activeValue': { bar: 'own', login: true },

  'pages/user/accountcneter/accountcneter': { title: '账户中心', bar: 'own' },

  'pages/user/getredpacket/getredpacket': { title: '领红包' },
  'pages/user/getredpacket/record': { title: '领取红包记录', login: true },
  'pages/user/getredpacket/recorddetail': { title: '红包详情', login: true },

  'pages/user/hongbao/hongbao': { title: '消费红包', bar: 'own', back: wash, login: true },
  'pages/user/hongbao/verifyLogs': { title: '核销记录', front: '#ffffff', back: alarm, login: true },
  'pages/user/hongbao/getvideo': { title: '视频详情', bar: 'own', front: '#ffffff', back: '#000000' },
  'pages/user/hongbao/miji': { title: '我的红包', bar: 'own', front: '#ffffff', back: '#f5432c' },
  'pages/user/hongbao/mijis': { title: '数据红包秘籍', bar: 'own', front: '#ffffff', back: '#f5432c' },

  'pages/user/shouyi/shouyi': { title: '我的收益', login: true },
  'pages/user/shouyi/shouyiDetail': { title: '', bar: 'own', login: true },
  'pages/user/shouyi/yue': { title: '余额明细', bar: 'own', login: true },
  'pages/user/shouyi/hongbao': { title: '我的红包', login: true },

  'pages/user/fuwu/shoucang': { title: '我的收藏', login: true },
  'pages/user/fuwu/guize': { title: '平台规则及行为规范' },
  'pages/user/fuwu/quanyi': { title: '用户权益' },
  'pages/user/fuwu/guanyuLTb': { title: '关于Dovena' },
  'pages/user/fuwu/wenti': { title: '常见问题' },
  'pages/user/fuwu/fankui': { title: '我要反馈', back: '#fff' },
  'pages/user/fuwu/ruzhu': { title: '商家入驻' },
  'pages/user/fuwu/agentLogs': { title: '商务代办记录', login: true },
  'pages/user/fuwu/webView': { title: '商家入驻' },
  'pages/user/fuwu/ruzhuJieGuo': { title: '商家入驻' },
  'pages/user/fuwu/ruzhuZiLiao': { title: '商家入驻', login: true },
  'pages/user/fuwu/ruzhuPersonal': { title: '个人入驻', login: true },
  'pages/user/fuwu/addshushang': { title: '激活数商', bar: 'own', login: true },

  'pages/user/xuexi/jiaocheng': { title: '新手教程' },
  'pages/user/xuexi/jiaocheng_detail': { title: '教程详情', bar: 'own' },
  'pages/user/xuexi/getVideo': { title: '视频详情', bar: 'own' },
  'pages/user/xuexi/xuanchuan': { title: '素材详情', bar: 'own' },
  'pages/user/xuexi/xuanchuanDetail': { title: '素材详情', bar: 'own' },
  'pages/user/xuexi/xuanchuanSearch': { title: '素材搜索' },
  'pages/user/xuexi/School': { bar: 'own' },
  'pages/user/xuexi/invite': { title: '邀请好友', login: true },
  'pages/user/xuexi/invites': { title: '地推铁军' },
  'pages/user/xuexi/mentor': { title: '我的好友' },

  'pages/user/huiyuan/order': { title: '其他订单' },
  'pages/user/huiyuan/orderList': { title: 'KTZ订单列表', login: true },
  'pages/user/huiyuan/fensi': { title: '我的粉丝', login: true },
  'pages/user/huiyuan/shengji': { title: '会员升级', bar: 'own' },
  'pages/user/huiyuan/shengjiOrder': { title: '购买记录', login: true },

  'pages/user/auth/auth': { title: '', back: '#fff' },
  'pages/user/auth/h5wxauth': { title: '授权登录', back: '#fff' },
  'pages/user/auth/name': { title: '', back: '#fff' },
  'pages/user/auth/perfect': { title: '', back: '#fff' },
  'pages/user/auth/phone': { title: '', back: '#fff' },
  'pages/user/auth/phones': { title: '', back: '#fff' },
  'pages/user/auth/phone初始代码备份': { title: '', back: '#fff' },
  'pages/user/auth/register': { title: '', back: '#fff' },
  'pages/user/auth/retrieve': { title: '', back: '#fff' },
  'pages/user/auth/thirdreg': { title: '', back: '#fff' },
  'pages/user/auth/validcode': { title: '', enter: 'rise', back: '#fff' },
  'pages/user/auth/resetpwd': { title: '', back: '#fff' },
  'pages/user/auth/sendRegister': { title: '注册DovenaKTZ', bar: 'own' },
  'pages/user/auth/sendRegister1': { title: '注册DovenaKTZ', bar: 'own' },

  'pages/user/coupon/list': { title: '商城抵扣券', login: true },
  'pages/user/coupon/mycard': { title: '我的卡券', login: true },
  'pages/user/coupon/details': { title: '卡券详情', bar: 'floating' },
  'pages/user/coupon/apply': { title: '使用优惠券', bar: 'floating', refresh: true, reach: 150 },

  'pages/user/help': { title: '帮助中心', bar: 'floating', refresh: true, reach: 150 },
  'pages/user/service': { title: '客服小Dov', login: true },
  'pages/user/theme': { title: '主题中心', bar: 'own', login: true },
  'pages/user/footprint': { title: '足迹', still: true, login: true },
  'pages/user/follow': { title: '关注店铺', bar: 'floating', refresh: true, reach: 150, login: true },
  'pages/user/collect': { title: '收藏夹', still: true, login: true },

  'pages/user/signin/signin': { title: '积分签到', bar: 'floating', login: true },
  'pages/user/signin/log': { title: '积分明细', bar: 'floating', refresh: true, login: true },
  'pages/user/signin/rank': { title: '签到排行榜', bar: 'floating' },

  'pages/user/setting/notice': { title: '新消息通知', bar: 'floating' },
  'pages/user/setting/uploadCode': { title: '上传二维码', login: true },
  'pages/user/setting/bindPay': { title: '绑定收款账号', login: true },
  'pages/user/setting/privacy': { title: '隐私', bar: 'floating' },
  'pages/user/setting/security': { title: '账户与安全', login: true },
  'pages/user/setting/editPhone': { title: '修改手机号', login: true },
  'pages/user/setting/bindPhone': { title: '绑定手机号', login: true },
  'pages/user/setting/passReset': { title: '消费券安全密码重置', login: true },
  'pages/user/setting/referral': { title: '绑定手机号', bar: 'own' },
  'pages/user/setting/currency': { title: '通用', bar: 'floating' },
  'pages/user/setting/securityCenter': { title: '安全中心', bar: 'floating' },
  'pages/user/setting/about': { title: '', bar: 'floating' },
  'pages/user/setting/setting': { title: '设置' },
  'pages/user/setting/settings': { title: '设置' },
  'pages/user/setting/user': { title: '账户设置', login: true },
  'pages/user/setting/nickname': { title: '设置昵称', login: true },
  'pages/user/setting/yinsi': { title: '隐私', login: true },
  'pages/user/setting/tuisong': { title: '推送设置' },

  'pages/user/feedback/feedback': { title: '意见反馈', bar: 'own' },
  'pages/user/feedback/lists': { title: '我的反馈', bar: 'floating', login: true },

  'pages/user/complaint/complaint': { title: '投诉举报', bar: 'floating' },
  'pages/user/complaint/lists': { title: '我的举报', bar: 'floating', login: true },

  'pages/user/order/order': { title: '我的订单', login: true },
  'pages/user/order/addorder': { title: '确认订单', bar: 'floating', login: true },
  'pages/user/order/verify': { title: '订单核销', login: true },
  'pages/user/order/details': { title: '订单详情', bar: 'floating', login: true },
  'pages/user/order/logistics': { title: '查看物流', bar: 'floating', login: true },
  'pages/user/order/comment': { title: '商品评论', bar: 'floating', login: true },

  'pages/user/money/money': { title: '钱包', front: '#ffffff', back: brand, login: true },
  'pages/user/money/lists': { title: '历史提现', login: true },
  'pages/user/money/HousingSubsidy': { title: '房租补贴', bar: 'own', back: wash, login: true },
  'pages/user/money/HousingSubsidy1': { title: '房租补贴', bar: 'own', back: wash, login: true },
  'pages/user/money/list': { title: '账单明细', bar: 'floating', login: true },
  'pages/user/money/pay': { title: '收银台', bar: 'floating', login: true },
  'pages/user/money/recharge': { title: '充值', bar: 'floating', typing: true, login: true },
  'pages/user/money/withdraw': { title: '提现', bar: 'floating', typing: true, login: true },
  'pages/user/money/witlist': { title: '提现日志', bar: 'floating', login: true },
  'pages/user/money/details': { title: '余额详情', bar: 'floating', refresh: true, login: true },

  'pages/user/address/address': {
    title: '收货地址',
    bar: 'floating',
    refresh: true,
    reach: 150,
    login: true,
  },
  'pages/user/address/addressManage': { title: '收货管理', bar: 'floating', login: true },

  'pages/user/qrcode/qrcode': { title: '下载二维码', bar: 'floating' },

  'pages/user/distribution/distribution': {},

  'pages/user/portrait/portrait': { title: '头像', bar: 'floating', login: true },

  'pages/user/comment/comment': {
    title: '我的评论',
    bar: 'floating',
    refresh: true,
    reach: 150,
    login: true,
  },

  'pages/user/refund/lists': { title: '售后', bar: 'floating', refresh: true, login: true },
  'pages/user/refund/apply': { title: '申请售后', bar: 'floating', login: true },
  'pages/user/refund/details': { title: '退款详情', bar: 'own', back: wash, login: true },
  'pages/user/refund/log': { title: '退款历史', bar: 'floating', login: true },
  'pages/user/refund/edit': { title: '修改退款', bar: 'floating', login: true },

  'pages/user/officialchat/officialchat': { title: '加入官方群聊', bar: 'own' },

  'pages/user/redpacktransfer/redpacktransfer': { title: '优惠券转赠', login: true },
  'pages/user/redpacktransfer/redpacktransfer1': { title: '优惠券转赠', login: true },
  'pages/user/redpacktransfer/couponlogs': { title: '优惠券列表', login: true },

  'pages/appshop/index': { bar: 'own' },
  'pages/appshop/freeindex': { bar: 'own' },
  'pages/appshop/shopEarnings/shopEarnings': { title: '商城收益', bar: 'own', back: wash, login: true },
  'pages/appshop/allyEarnings/allyEarnings': { title: '联盟收益', bar: 'own', back: wash, login: true },
  'pages/appshop/scEarnings/scEarnings': { title: '数仓收益', bar: 'own', back: wash, login: true },
  'pages/appshop/zbEarnings/zbEarnings': { title: '直播收益', bar: 'own', back: wash, login: true },

  'pages/openRed/index': { bar: 'own' },
  'pages/openRed/index1': { bar: 'own' },
  'pages/openRed/material': { bar: 'own' },

  'pages/article/list': { title: '今日头条', bar: 'floating', refresh: true },
  'pages/article/details': { title: '详情', bar: 'own', back: '#fff' },
  'pages/article/advert': { title: '加载中..', bar: 'own' },

  'pages/notice/notice': { title: '消息中心', bar: 'own' },
  'pages/notice/message': { title: 'pc消息', bar: 'own' },
  'pages/notice/chat': { title: 'IM连接中...', bar: 'own', still: true, login: true },
  'pages/notice/notify/notify': { title: '通知消息', bar: 'floating', refresh: true, login: true },
  'pages/notice/system/system': { title: '系统消息', bar: 'own', refresh: true },
  'pages/notice/logistics/logistics': { title: '交易/物流', bar: 'floating', refresh: true, login: true },

  'pages/product/goods': { bar: 'own' },
  'pages/product/list': { bar: 'own', refresh: true },
  'pages/product/comment': { title: '商品评论', bar: 'floating', refresh: true, reach: 150 },

  'pages/page/index': { title: '加载中..', bar: 'own' },
  'pages/page/search': { bar: 'own', enter: 'blink', typing: true },
  'pages/page/success': { title: '正在完成', bar: 'own', refresh: true, back: '#ffffff' },
  'pages/page/end_live': { title: '直播结束', bar: 'own', back: '#15151b' },
  'pages/page/no_network': { bar: 'own', enter: 'fade' },
  'pages/page/takeaway': { title: '外卖', bar: 'own' },
  'pages/page/refuel': { title: '加油', bar: 'own' },
  'pages/page/refuel_log': { title: '加油礼金卡明细', login: true },
  'pages/page/Travel': { title: '出行', bar: 'own' },
  'pages/page/dovenaRed': { title: 'Dovena红包', bar: 'own', back: wash, login: true },
  'pages/page/dovenaRed1': { title: 'Dovena红包', bar: 'own', back: wash, login: true },
  'pages/page/dovenaRedDetail': { title: 'Dovena红包详情', login: true },
  'pages/page/xiaofeiBuTie': { title: '现金补贴', bar: 'own', back: wash, login: true },
  'pages/page/xiaofeiBuTie1': { title: '现金补贴', bar: 'own', back: wash, login: true },
  'pages/page/shareXiaofeiBuTie': { title: '消费补贴', bar: 'own', back: wash, login: true },
  'pages/page/copartner': { title: '我的合伙人', bar: 'own', back: wash, login: true },
  'pages/page/copartner1': { title: '我的合伙人', bar: 'own', back: wash, login: true },
  'pages/page/copartnerDetail': { title: '我的合伙人', bar: 'own', login: true },
  'pages/page/todaycopartnerDetail': { title: '我的合伙人', bar: 'own', login: true },
  'pages/page/GreenPoints': { title: '消费券', bar: 'own', back: '#dff4d2', login: true },
  'pages/page/GreenPointsRecord': { title: '补贴记录', bar: 'own', back: '#dff4d2', login: true },
  'pages/page/historyGreenPoints': { title: '历史补贴消费券', bar: 'own', back: '#dff4d2', login: true },
  'pages/page/dataInfo': { title: '合伙人', bar: 'own', login: true },

  'pages/shop/index': { title: '店铺首页', bar: 'own', still: true },
  'pages/shop/info': { title: '店铺详情', bar: 'floating' },
  'pages/shop/product/list': { bar: 'own', enter: 'blink', refresh: true },
  'pages/shop/live/live': { title: '直播', bar: 'own', still: true, back: '#15151b', login: true },

  'pages/shopsys/aishops/index': { bar: 'own', login: true },
  'pages/shopsys/aishops/kehuList': { title: '商家消费合伙人', login: true },
  'pages/shopsys/aishops/editGoods': { title: '商品编辑', login: true },
  'pages/shopsys/aishops/goodsList': { title: '商品列表', bar: 'own', login: true },
  'pages/shopsys/aishops/zhangbenInfo': { title: '账本明细', login: true },
  'pages/shopsys/aishops/qrcode': { title: '商家福利群' },
  'pages/shopsys/aishops/shoukuanCode': { title: '下载收款码', login: true },
  'pages/shopsys/aishops/setting': { title: '店铺设置', bar: 'own', login: true },
  'pages/shopsys/aishops/formsett': { title: '店铺信息设置', login: true },
  'pages/shopsys/aishops/formsett1': { title: '店铺信息设置', login: true },
  'pages/shopsys/aishops/hongbao': { title: '消费券', login: true },
  'pages/shopsys/aishops/invite': { title: '商家邀请码', login: true },
  'pages/shopsys/aishops/sinvitereg': { title: '商家邀请', bar: 'own' },
  'pages/shopsys/aishops/webView': { title: '店铺信息设置' },
  'pages/shopsys/aishops/managePercentindex': { title: '收款码管理' },
  'pages/shopsys/aishops/managePercent': { title: '红包码管理', login: true },
  'pages/shopsys/aishops/lvmanagePercent': { title: '赠品码管理', login: true },
  'pages/shopsys/aishops/fanslog': { title: '粉丝收益', login: true },
  'pages/shopsys/aishops/logVideo': { title: '' },

  'pages/apps/find/list': { title: '发现列表', bar: 'own' },
  'pages/apps/find/user': { title: '用户中心', bar: 'own' },
  'pages/apps/find/user/add': { title: '发布', bar: 'floating', login: true },
  'pages/apps/find/user/follow': { title: '关注列表', bar: 'floating', refresh: true },
  'pages/apps/find/user/fans': { title: '粉丝列表', bar: 'floating' },
  'pages/apps/find/details/details': { title: '发现详情', bar: 'own' },
  'pages/apps/find/details/live': { title: '直播间', bar: 'own', still: true, back: '#15151b', login: true },
  'pages/apps/find/details/playback': {
    title: '回放',
    bar: 'own',
    still: true,
    back: '#15151b',
    login: true,
  },
  'pages/apps/find/details/video': {
    title: '发现视频',
    bar: 'own',
    still: true,
    front: '#fff',
    back: '#000',
  },

  'pages/apps/groups/index': { title: '拼团活动', bar: 'own' },
  'pages/apps/groups/goods': { bar: 'own' },
  'pages/apps/groups/order/order': { title: '拼团订单', login: true },
  'pages/apps/groups/order/confirm': { title: '确认订单', bar: 'floating', login: true },
  'pages/apps/groups/order/details': { title: '订单详情', bar: 'floating', login: true },
  'pages/apps/groups/order/comment': { title: '商品评论', bar: 'floating', login: true },
  'pages/apps/groups/order/logistics': { title: '查看物流', bar: 'floating', login: true },
  'pages/apps/groups/team': { title: '拼团详情', bar: 'floating' },

  'pages/newShop/index/index': { title: '商家入驻', front: '#ffffff', back: alarm },
  'pages/newShop/newruzhu/newruzhu': { title: '联盟商城入驻' },
  'pages/newShop/applyfor/applyfor': { title: '联盟商城申请' },
  'pages/newShop/league/league': { title: '联盟商城' },
  'pages/newShop/perfectinfo/perfectinfo': { title: '完善资料', front: '#ffffff', back: alarm },
  'pages/newShop/perfectinfo/copyinfo': { title: '联盟商城', front: '#ffffff', back: alarm, login: true },
  'pages/newShop/jiaocheng/jiaocheng': { title: '商家入驻教程', bar: 'own' },
  'pages/newShop/download/download': { title: '商务推广资料下载', bar: 'own' },

  'pages/shareorder/index/index': { title: '点餐合伙人', bar: 'own', login: true },
  'pages/shareorder/ordercopartner/ordercopartner': {
    title: '我的合伙人',
    bar: 'own',
    back: wash,
    login: true,
  },
  'pages/shareorder/ordercopartner/ordercopartner1': {
    title: '我的合伙人',
    bar: 'own',
    back: wash,
    login: true,
  },
  'pages/shareorder/orderopenRed/orderopenRed': { bar: 'own' },
  'pages/shareorder/orderopenRed/orderopenRed1': { bar: 'own' },

  'pages/shangwu/index': { title: '商务', bar: 'own' },
  'pages/shangwu/indexs': { bar: 'own' },
  'pages/shangwu/user': { title: '用户中心', bar: 'own', refresh: true },
  'pages/shangwu/software/softwareA': { title: 'A类软件详情' },
  'pages/shangwu/software/softwareB': { title: 'B类软件详情' },
  'pages/shangwu/software/softwareC': { title: 'C类软件详情' },
  'pages/shangwu/software/quanyi': { title: '用户权益', bar: 'own' },
} satisfies Record<string, PageWindow>

export type Route = keyof typeof table
/** Leads to a page of the app, with or without a query. A page that isn't in the table doesn't compile. */
export type Link = `/${Route}` | `/${Route}?${string}`

/** Addresses from outside may name a page that there isn't. */
export const pages: Partial<Record<string, PageWindow>> = table
