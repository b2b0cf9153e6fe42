import type { Claim, ClaimTab } from '@/api/packets'
import { channels } from './channels'

export const iconOf = ({ pay_type }: Claim) => (channels[pay_type] ?? channels[1]!).icon

export const claimedTo = ({ pay_type }: Claim) => (channels[pay_type] ?? channels[3]!).name

export const titles: Record<ClaimTab, string> = { user: '消费红包领取', shop: '商户红包领取' }

/** An amount with its sign. */
export const signed = (amount: string) => (Number(amount) > 0 ? `+${amount}` : amount)
