import type { Claim, ClaimTab } from '@/api/packets'

const icons: Record<number, string> = {
  2: 'i-mingcute-alipay-fill text-#1677ff',
  3: 'i-fluent-emoji-flat-ticket',
}

export const iconOf = ({ pay_type }: Claim) => icons[pay_type] ?? 'i-mingcute-wechat-fill text-#07c160'

const channels: Record<number, string> = { 1: '微信', 2: '支付宝' }

export const channelOf = ({ pay_type }: Claim) => channels[pay_type] ?? '消费券'

export const titles: Record<ClaimTab, string> = { user: '消费红包领取', shop: '商户红包领取' }

/** An amount with its sign. */
export const signed = (amount: string) => (Number(amount) > 0 ? `+${amount}` : amount)
