import type { CounterPayments, ScanPayReply, ScanPayRequest } from '@/api/counter'
import { noteAttempt, openAttempt } from '@/platform/attempts'
import { toast, whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { pay, type Service } from '@/platform/payment'
import { call, callUrl } from '@/platform/request'
import { randomId } from '@/platform/storage'
import { settings } from '@/settings'
import { user } from '@/store/user'

/** Paid, with the number of the payment; `covered` when vouchers did it. */
export interface Paid {
  logid: number
  covered?: boolean
  /** This is what an earlier try has paid, and nobody knew. */
  before?: boolean
}

/** What the cashier asks for. */
export type Bill = Omit<ScanPayRequest, 'attempt'> & { active_id?: 1 }

/** What the page has to deal with. Of everything else the customer has been told. */
export type Outcome = Paid | '密码错误' | '今日可用额度不足' | undefined

/** Merchants' payments go by whole address, without a signature. */
const post = (endpoint: keyof CounterPayments, data: object) =>
  callUrl<ScanPayReply>(settings.appurl.replace(/\/$/, '') + endpoint.replace('POST ', ''), {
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

/** Charges a customer at most once, whatever happens to the answers. Call it in a page's setup. */
export function useTill() {
  const onTop = useOnTop()
  return async (
    endpoint: keyof CounterPayments,
    fields: Bill,
    service: Service,
    tell: (text: string) => void,
  ): Promise<Outcome> => {
    const place = [`${user.id} ${fields.shop_id}`]
    const attempt = openAttempt(place) ?? randomId()
    const settled = (paid: Paid) => {
      noteAttempt(place)
      return paid
    }
    noteAttempt(place, attempt)
    const reply = await whileLoading('支付中', post(endpoint, { ...fields, attempt }))
    const { msg, data } = reply
    if (msg === '密码错误' || msg === '今日可用额度不足') return msg
    if (msg === '红包支付成功') return settled({ logid: Number(data?.logs_id), covered: true })
    if (reply.code === undefined && !reply.told) return void tell('网络不给力，请重试，不会重复扣款')
    if (reply.code !== 1) return void (reply.told || tell(msg || '支付失败'))
    const { pay_info, logs_id: logid } = reply.data
    if (msg === '订单已支付') return settled({ logid, before: true })
    if (!pay_info) return void tell(msg || '支付失败')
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
}

const isPaid = async (logid: number) =>
  (await call('GET /merch_pay/payResult', { logid: String(logid) })).code === 1
