import { computed } from 'vue'
import { type CounterPayments, counterTexts, type ScanPayReply, type ScanPayRequest } from '@/api/counter'
import { msg, to } from '@/corvex'
import { noteAttempt, openAttempt } from '@/platform/attempts'
import { listen } from '@/platform/events'
import { ask, notify, tellLost, toast, whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { relaunch } from '@/platform/pages'
import { begun, pay, type Service } from '@/platform/payment'
import { call, callUrl, ok } from '@/platform/request'
import { serverUrl } from '@/platform/wire'
import { randomId } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { useOnce } from '@/ui/forms/once'
import { type Bill, placeOf } from './bill'
import type { CashierOptions } from './cashiers'

/** Paid, with the number of the payment, if it was told; `covered` when vouchers did it. */
interface Paid {
  logid?: number
  covered?: boolean
  /** This is what an earlier try has paid, and nobody knew. */
  before?: boolean
}

/** What is left to deal with. Of everything else the customer has been told. */
type Outcome = Paid | (typeof counterTexts)['wrongPassword' | 'overLimit'] | undefined

/** What `Gates` offers. */
export interface GateKeeper {
  askPassword: (again: boolean) => Promise<string | undefined>
  askMore: () => void
}

/** The pages that a code opens pay by whole address, without a signature. */
const post = (endpoint: keyof CounterPayments, data: object) =>
  endpoint === 'POST /merch_pay/payment'
    ? call(endpoint, data as ScanPayRequest)
    : callUrl<ScanPayReply>(serverUrl(endpoint.replace('POST ', '')), {
        method: 'POST',
        data,
      })

/** The gift of the day counts as a payment of a cent that nobody makes. The server gives it once. */
export const claimAt = (shop_id: string) =>
  post('POST /merch_pay/payActive', {
    shop_id,
    trade_type: 'T_JSAPI',
    money: 0.01,
    active_id: 2,
    is_not_pay: 1,
  })

/** Charges a customer at most once, whatever happens to the answers. */
function useAttempts() {
  const onTop = useOnTop()
  return async (
    endpoint: keyof CounterPayments,
    fields: Omit<ScanPayRequest, 'attempt'>,
    /** Missing where vouchers are to pay for everything. */ service: Service | undefined,
    tell: (text: string) => void,
  ): Promise<Outcome> => {
    const place = placeOf(fields.shop_id)
    const attempt = openAttempt(place) ?? randomId()
    const settled = (paid: Paid) => {
      noteAttempt(place)
      return paid
    }
    noteAttempt(place, attempt)
    const reply = await begun(whileLoading('支付中', post(endpoint, { ...fields, attempt })))
    const { msg, data } = reply
    if (msg === counterTexts.wrongPassword || msg === counterTexts.overLimit) return msg
    if (msg === counterTexts.covered) return settled({ logid: Number(data?.logs_id), covered: true })
    if (reply.code === undefined && !reply.told) return void tell('网络不给力，请重试，不会重复扣款')
    if (reply.code !== 1) return void (reply.told || tell(msg || '支付失败'))
    const { pay_info, remark, logs_id: logid = remark } = reply.data
    if (msg === counterTexts.paidBefore) return settled({ logid, before: true })
    if (!pay_info) return void tell(msg || '支付失败')
    if (!service) return void tell('消费券余额不足抵扣')
    if (!onTop()) return

    const outcome = await pay(service, pay_info)
    noteAttempt(place, attempt)
    if (outcome === 'paid' || (await isPaid(logid))) return settled({ logid })
    toast(texts[outcome])
  }
}

const texts = {
  cancelled: '取消支付',
  failed: '支付失败',
  unknown: '支付结果确认中，再次付款不会重复扣款',
  refused: '',
}

const isPaid = async (logid?: number) =>
  Boolean(logid) && (await call('GET /merch_pay/payResult', { logid: String(logid) })).code === 1

/** Has the customer pay a bill, and shows what came of it. Call it in a page's setup. */
export function useTill(options: CashierOptions, shop_id: string, bill: Bill, gates: Promise<GateKeeper>) {
  const attempt = useAttempts()
  const onTop = useOnTop()
  const { endpoint, active_id, browser, result, covered: known = result } = options
  const service = browser === 'alipay' ? 'alipay' : 'wxpay'
  const tell = active_id ? (text: string) => void notify(text) : (text: string) => msg(text, 5000)

  /** What asks for the password may still be on its way, or never come. */
  const gate = () => whileLoading('支付中', Promise.race([gates, wait(10_000).then(() => undefined)]))

  /** Pays what stands on the screen at this moment, whatever is heard of the vouchers meanwhile. */
  async function charge(surveys = false) {
    const guarded = bill.useVouchers
    const fields = { shop_id, ...bill.fields() }
    const way = guarded && options.vouchers === 'all' ? undefined : service
    if (surveys && !(await survey())) return
    const keeper = guarded ? await gate() : undefined
    if (guarded && !keeper) return tellLost()
    for (let wrong = false; ;) {
      const pwd = await keeper?.askPassword(wrong)
      if (keeper && !pwd) return
      const outcome = await attempt(endpoint, { ...fields, ...(pwd && { pwd }) }, way, tell)
      wrong = guarded && outcome === counterTexts.wrongPassword
      if (typeof outcome === 'object') {
        if (outcome.before && onTop() && (await wantsAnother(fields.money))) continue
        return showPaid(outcome)
      }
      if (outcome === counterTexts.overLimit && options.quota) return (await gate())?.askMore()
      // The card with the field says so.
      if (wrong) continue
      if (outcome) tell(outcome)
      return void bill.renew()
    }
  }

  async function showPaid({ logid, covered, before }: Paid) {
    if (!before) msg(covered ? '消费券支付成功' : '支付成功')
    const is_use_red = bill.useVouchers ? 1 : undefined
    bill.clear()
    if (!before) await wait(1000)
    if (!onTop()) return
    if (covered || before) await to(`/${known}`, { logid, is_use_red })
    else if (browser === 'alipay') await to(`/${result}`, { logid })
    // Nobody goes back from WeChat's own confirmation to a cashier that is done with.
    else await relaunch(`/${result}`)
  }

  /** A few questions may come first. The payment goes on once they have been answered. */
  let surveying = false
  async function survey() {
    const reply = await whileLoading(
      '支付中...',
      call('POST /questionnaire/check', { money: Number(bill.value) }),
    )
    if (!onTop() || !ok(reply)) return false
    surveying = reply.data.show
    if (surveying) await to('/pages/survey')
    return !surveying
  }
  listen('surveyed', () => {
    if (surveying && !paying.value) void goOn()
    surveying = false
  })

  const [begin, paying] = useOnce(async () => {
    if (!Number(bill.value)) return msg('请输入支付金额')
    const isShort = options.vouchers === 'only' && Number(bill.value) > Number(bill.balance || Infinity)
    // An earlier try may have taken them, and only the server can tell.
    if (isShort && !openAttempt(placeOf(shop_id))) return msg('可用消费券不足')
    await charge(options.survey)
  })
  const [goOn, resuming] = useOnce(() => charge())
  return { begin, busy: computed(() => paying.value || resuming.value) }
}

/** Whoever has paid and never heard of it may want to know, or buy something else already. */
const wantsAnother = (money: string) =>
  ask({
    title: '上一笔付款已成功',
    content: `您刚才在本店的付款已经成功，没有重复扣款。还要再付一笔￥${money}吗？`,
    confirmText: '再付一笔',
    cancelText: '查看上一笔',
  })
