import { moneyLog } from '../answers/moneyLogs'
import type { World } from '../world'
import { redPackets } from '../world/money/earnings'
import { movements } from '../world/money/ledger'
import { demo } from '../world/people/demo'
import { demoClerk, seedShelves } from '../world/stock/demo'
import { inviteCode, personById } from '../world/people/people'
import { sumOf } from '../world/money/sums'

/** Everything around the wallet that the member can see, by its address. */
function walletLinks(world: World) {
  const logs = movements(world, demo.member, 'money').map(movement => moneyLog(world, movement))
  const details = [...new Map(logs.map(log => [log.type, log])).values()].map(log => [
    `余额详情 ${log.type}`,
    `/pages/user/money/details?data=${encodeURIComponent(JSON.stringify(log))}`,
  ])
  return {
    我的收益: '/pages/user/shouyi/shouyi',
    红包收益: `/pages/user/shouyi/hongbao?type=2&total=${sumOf(redPackets(world, demo.member, 2)).toFixed(2)}`,
    商户提现: `/pages/user/money/withdraw?status=${encodeURIComponent('商户提现')}`,
    优惠券转赠: '/pages/user/redpacktransfer/redpacktransfer',
    '优惠券转赠（旧）': '/pages/user/redpacktransfer/redpacktransfer1',
    门店储值: '/pages/rechargeshopping?shop_id=4',
    '会员升级（付款）': '/pages/user/huiyuan/shengji?status=0',
    '数店升级（付款）': '/pages/user/huiyuan/shengji?status=2',
    消费红包: '/pages/user/hongbao/hongbao',
    免费红包: '/pages/user/hongbao/hongbao?type=MF',
    '现金补贴（旧）': '/pages/page/xiaofeiBuTie1',
    我的粉丝: '/pages/user/huiyuan/fensi',
    注册升级会员: `/pages/gift/regvip1?invite_code=${inviteCode(demo.member)}`,
    ...(Object.fromEntries(details) as Record<string, string>),
  }
}

/** Red packets for friends: one's own, and those that the member and the tea shop have shared. */
function packetLinks(world: World): Record<string, string> {
  const shared = (owner: number) =>
    `?invite_code=${inviteCode(owner)}&share_code=${personById(world, owner)!.linkCodes.packet}`
  return {
    合伙人红包: '/pages/page/copartner',
    '合伙人红包（列表）': '/pages/page/copartner1',
    '开单合伙人红包（列表）': '/pages/shareorder/ordercopartner/ordercopartner1',
    林小满分享的红包: `/pages/page/copartner${shared(demo.member)}`,
    顾掌柜分享的开单红包: `/pages/shareorder/ordercopartner/ordercopartner${shared(demo.merchant)}`,
  }
}

const barcodes = seedShelves().map(({ barcode }) => barcode)

/** For merchants, and those who work for them. */
const consoleLinks = {
  线下商家入驻: '/pages/user/fuwu/ruzhu?shop_type=1',
  '联盟商城入驻（单页）': '/pages/newShop/newruzhu/newruzhu',
  联盟商城完善资料: '/pages/newShop/perfectinfo/perfectinfo',
  [`商品盘点（员工 ${demoClerk.number}，密码 ${demoClerk.password}，条码 ${barcodes.join('、')}）`]:
    '/pages/scanQrcode/login',
  旧版店铺后台: '/pages/shanghu/setting',
  '店铺信息设置（滚轮选比例）': '/pages/shopsys/aishops/formsett1',
}

/** What merchants earn, and how they bring others along. */
const centreLinks = {
  商家邀请码: '/pages/shopsys/aishops/invite',
  顾掌柜的注册邀请: `/pages/shopsys/aishops/sinvitereg?invite_code=${inviteCode(demo.merchant)}`,
  今日粉丝: '/pages/user/newstorecenter/todayfans',
  数店合伙人: '/pages/user/newstorecenter/shoppartner',
  商家打折Dovena红包: '/pages/user/newstorecenter/platbonusdzred',
  房租补贴: '/pages/user/money/HousingSubsidy',
}

/** Around the find feed. Only who has no works yet is offered to publish a post. */
const findLinks = {
  发布种草: '/pages/apps/find/user/add?type=want',
  主题中心: '/pages/user/theme',
  主播主页: '/pages/AnchorHomepage',
  直播间打赏榜: '/pages/livepush',
  '发现页（视频在前）': '/pages/finds',
}

/** Opened by links from outside only. */
const dealLinks = { '拼多多商品（分享链接）': '/pages/cps/goods_detail?item_id=p1000' }

/** To read and to learn from, and for those who bring others along. */
const learningLinks = {
  今日头条: '/pages/article/list',
  广告详情: '/pages/article/advert?id=461',
  '广告详情（站外页面）': '/pages/article/advert?id=462',
  我的好友微信: '/pages/user/xuexi/mentor',
  账户中心: '/pages/user/accountcneter/accountcneter?id=451',
  地推铁军海报: `/pages/user/xuexi/invites?url=/demo/poster/crew.jpg&shop_invite_code=${inviteCode(demo.member)}`,
}

/** Other forms of pages that the app leads to. */
const variantLinks = {
  '首页（商城在前）': '/pages/index1',
  '用户中心（先隐藏金额）': '/pages/user1',
  '用户中心（商城版）': '/pages/users',
  '设置（旧版）': '/pages/user/setting/settings',
  新消息通知: '/pages/user/setting/notice',
  通用设置: '/pages/user/setting/currency',
  推送设置: '/pages/user/setting/tuisong',
  '优惠券列表（分栏）': '/pages/user/couponlist/couponlist',
  礼金卡专区: '/pages/gift/special',
  免费商城频道: '/pages/appshop/freeindex',
  点餐合伙人: '/pages/shareorder/index/index',
  '关注公众号（旧版）': '/pages/gift/followgzh1',
  '关于我们（旧版）': '/pages/user/setting/about',
  '我要反馈（旧版）': '/pages/user/fuwu/fankui',
  '绑定手机号（填好友ID）': '/pages/user/setting/referral',
  电脑版消息提醒: '/pages/notice/message',
  拼多多推广页: '/pages/webViews',
  数据交易大厅: '/pages/dataDetail/detail',
  公共测试: '/pages/z_test',
}

/** Pages that nothing in the app leads to. */
export const links = (world: World): Record<string, string> => ({
  ...walletLinks(world),
  ...packetLinks(world),
  ...consoleLinks,
  ...centreLinks,
  ...findLinks,
  ...dealLinks,
  ...learningLinks,
  ...variantLinks,
})
