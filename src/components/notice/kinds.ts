import type { Notice } from '@/api/notice'
import { toCents } from '@/corvex'

type Kind = [icon: string, lines?: (notice: Notice) => Record<string, string | number>]

/** Money comes in the same few ways, and each has its picture. */
const icons = {
  subsidy: 'i-own-purse',
  packet: 'i-own-red-packet',
  gift: 'i-fluent-emoji-flat-wrapped-gift',
  phone: 'i-fluent-emoji-flat-mobile-phone',
  fuel: 'i-fluent-emoji-flat-fuel-pump',
  voucher: 'i-fluent-emoji-flat-ticket',
  partner: 'i-fluent-emoji-flat-handshake',
  alliance: 'i-fluent-emoji-flat-convenience-store',
}

/** Notices that are more than a text, by their titles: an icon, and lines. Without lines they tell of a payout. */
const kinds = new Map<string, Kind>([
  ['消费补贴现金红包打款成功通知', [icons.subsidy]],
  [
    'Dovena红包到账成功通知',
    [icons.packet, ({ money, memo }) => ({ 打款数量: money, 到账方式: 'Dovena红包余额', 备注: memo })],
  ],
  ['见面礼红包打款成功通知', [icons.gift]],
  ['数仓消费数据补贴', [icons.gift]],
  ['充话费补贴打款成功通知', [icons.phone]],
  ['加油补贴打款成功通知', [icons.fuel]],
  [
    '消费券补贴打款成功通知',
    [icons.voucher, ({ money, memo }) => ({ 打款数量: money, 到账方式: '消费券余额', 备注: memo })],
  ],
  [
    '现金补贴发放通知',
    [icons.subsidy, ({ money }) => ({ 补贴金额: money, 到账方式: '现金补贴余额', 备注: '现金补贴发放' })],
  ],
  [
    '新增消费合伙人通知',
    [icons.partner, ({ nickname }) => ({ 用户名: nickname, 备注: '推荐消费合伙人成功通知' })],
  ],
  ['分享红包补贴打款成功通知', [icons.gift]],
  [
    '线下扫码收款成功通知',
    ['', ({ money }) => ({ 收款金额: money, 到账方式: '商家账户余额', 备注: '线下扫码收款' })],
  ],
  [
    '联盟商家消费获得',
    [icons.alliance, ({ money }) => ({ 现金分红: money, 到账方式: '现金补贴', 备注: '联盟商家消费获得' })],
  ],
])

/** How a notice of a known title is shown. Without an icon it brings a picture. */
export function kindOf(notice: Notice) {
  const [icon, lines] = kinds.get(notice.title) ?? []
  if (icon === undefined) return
  return {
    icon: notice.pay_text === '支付宝零钱' ? 'i-mingcute-alipay-fill text-#1677ff' : icon,
    lines: lines?.(notice),
  }
}

/** Nobody is promised a cent more than they got. */
export const truncateToTwoDecimalPlaces = toCents
