import type { RedOrder } from '@/api/packets'
import { money, toCents } from '@/corvex'

/** An amount for eleven wheels: eight digits, the point and the cents. */
export const wheels = (amount: string | number | undefined) =>
  amount === undefined
    ? undefined
    : money(Number.isFinite(Number(amount)) ? amount || 0 : 0).padStart(11, '0')

const states = [
  { name: '未开始', colour: '#ea3232' },
  { name: '补贴进行中', colour: '#2fa80c' },
]

export const statusOf = ({ status }: Pick<RedOrder, 'status'>) =>
  states[status] ?? { name: '已完成', colour: '#1d79fe' }

/** How a red packet was earned. Friends aren't told of the game. */
export const earningOf = (order: RedOrder, shared = false) =>
  order.from === 6
    ? { source: '软件补贴', amount: order.redpacket }
    : { source: order.from === 7 && !shared ? '共享喂鱼' : '消费获得', amount: order.back_green_points }

/** What the order cost, for packets that came with one. */
export const costOf = ({ from, money }: Partial<RedOrder>, shared = false) =>
  (from === 7 && !shared) || !Number(money) ? undefined : `￥${money}`

/** Cut after its cents, neither rounded nor filled up. */
export function cut(amount: string | number | undefined | null) {
  const text = String(amount ?? '')
  return Number(text) ? toCents(text) : '0'
}
