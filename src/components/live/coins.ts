import { ref } from 'vue'
import { mostCoins } from '@/api/live'
import { press } from '@/components/counter/amount'
import { usePurchase } from '@/components/money/purchase'
import { whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { call, ok } from '@/platform/request'

/** What packs of coins cost, in yuan. */
export const packs = [1, 6, 30, 100, 298]

export const quickAmounts = { '100元': 100, '500元': 500, '1000元': 1000, '1万元': 10_000 }

export interface Entry {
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

/** The coins that somebody has, and how they get more. Call it in a page's setup. */
export function useCoins() {
  const onTop = useOnTop()
  const balance = ref<number>()
  /** They are paid for, and the server has yet to hear of it. */
  const isArriving = ref(false)
  const pay = usePurchase('recharge', () => {
    isArriving.value = false
    return refresh()
  })

  /** Tells whether the balance is known now. */
  async function refresh() {
    const reply = await call('GET /live/getBalance', {})
    if (reply.code === 1) balance.value = reply.data?.balance ?? 0
    return reply.code === 1
  }

  async function buy(amount: number) {
    const reply = await whileLoading('正在下单', call('POST /live/recharge', { amount }))
    if (!ok(reply) || !onTop()) return
    const result = await pay(reply.data.order_sn)
    if (result === 'paid' || result === 'confirming') isArriving.value = true
  }
  return { balance, isArriving, refresh, buy }
}
