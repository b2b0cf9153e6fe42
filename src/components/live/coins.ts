import { ref } from 'vue'
import { mostCoins } from '@/api/live'
import { press } from '@/components/counter/amount'
import { msg } from '@/corvex'
import { receiptFor, useCharge, useWaiting } from '@/platform/charge'
import { ask, choose } from '@/platform/feedback'
import { services, type Service } from '@/platform/payment'
import { call, ok } from '@/platform/request'
import { sameUser } from '@/store/user'

/** What packs of coins cost, in yuan. */
export const packs = [1, 6, 30, 100, 298]

export const quickAmounts = { '100元': 100, '500元': 500, '1000元': 1000, '1万元': 10_000 }

interface Entry {
  value: string
  /** It was chosen as a whole, and goes as a whole. */
  quick: boolean
}

const longest = 20

/** An amount after another key: a digit, the one that deletes, or a quick amount, which takes the place of all. */
export function typeAmount({ value, quick }: Entry, key: string | number): Entry {
  if (typeof key === 'number')
    return value.length < longest ? { value: String(key), quick: true } : { value, quick }
  return { value: press(quick ? '' : value, key, longest), quick: false }
}

/** Why so many yuan can't be paid for coins. */
export function refusalOf(value: string) {
  if (Number(value) < 1) return '请输入充值金额，最低1元'
  if (Number(value) > mostCoins) return `单次最多充值${mostCoins}元`
}

const names: Record<Service, string> = { wxpay: '微信', alipay: '支付宝' }

/** The coins that somebody has, and how they get more. Call it in a page's setup. */
export function useCoins() {
  const balance = ref(0)
  const charge = useCharge()
  const waitFor = useWaiting()

  async function refresh() {
    const reply = await call('GET /live/getBalance', {})
    if (reply.code === 1) balance.value = reply.data.balance
  }

  async function buy(amount: number) {
    const isSame = sameUser()
    const reply = await call('POST /live/recharge', { amount })
    if (!ok(reply)) return
    const items = services.map(service => names[service])
    const service = services[await choose({ title: '选择支付类型', items })]
    if (!service || !isSame()) return
    const payment = { order_sn: reply.data.order_sn, order_type: 'recharge' } as const
    const result = await charge(payment, service)
    if (result === 'refused') return
    if (result !== 'paid' && result !== 'confirming') return ask({ content: '支付失败', notice: true })
    msg(result === 'paid' ? '支付成功' : '支付结果确认中，请稍候')
    waitFor({ ask: () => receiptFor(payment), act: refresh })
  }
  return { balance, refresh, buy }
}
