import { beforeEach, expect, test, vi } from 'vitest'
import { noteAttempt } from './attempts'
import { isConfirming, useCharge } from './charge'
import * as feedback from './feedback'
import * as pages from './pages'
import { payer } from './payer'
import * as payment from './payment'
import * as request from './request'

vi.mock('./page', () => ({ useOnTop: () => () => true, whileShown: vi.fn() }))

const pay = vi.spyOn(payment, 'pay')
const call = vi.spyOn(request, 'call')
const order = { order_sn: '1,2', order_type: 'goods' } as const

beforeEach(() => {
  localStorage.clear()
  pay.mockClear()
})

/** What the payment service says, and the server when it is asked whether the money has come. */
test.each([
  ['paid', 0, 'paid', 'once'],
  ['unknown', 0, 'confirming', 'once'],
  ['failed', undefined, 'confirming', 'once'],
  ['failed', 500, 'confirming', 'once'],
  ['failed', 1, 'paid', 'again'],
  ['failed', 0, 'failed', 'again'],
  ['cancelled', undefined, 'cancelled', 'again'],
] as const)(
  '%s, and the server answers %s: %s, and may be paid for %s',
  async (outcome, code, result, often) => {
    pay.mockResolvedValue(outcome)
    call.mockImplementation(async endpoint => {
      const answer = endpoint === 'POST /pay/payment' ? 1 : code
      return {
        code: answer,
        data: 'info',
        msg: '',
        status: answer === undefined ? 0 : 200,
        told: true,
      } as never
    })
    const charge = useCharge()
    expect(await charge(order, 'wxpay')).toBe(result)
    expect(isConfirming('2')).toBe(often === 'once')
    await charge({ order_sn: '2', order_type: 'goods' }, 'alipay')
    expect(pay).toHaveBeenCalledTimes(often === 'once' ? 1 : 2)
  },
)

test.each([
  ['was not made is made now', 0, true, 'paid', 1],
  ['was made is waited for', 0, false, 'confirming', 0],
  ['has come needs no question', 1, false, 'paid', 0],
] as const)(
  'after a page went in the middle of it, a payment that %s',
  async (_, code, goesOn, result, times) => {
    noteAttempt(['1', '2'], 'begun')
    vi.spyOn(feedback, 'ask').mockResolvedValue(goesOn)
    pay.mockResolvedValue('paid')
    call.mockImplementation(async endpoint => {
      const answer = endpoint === 'POST /pay/payment' ? 1 : code
      return { code: answer, data: 'info', msg: '', status: 200, told: true } as never
    })
    expect(isConfirming('1')).toBe(false)
    expect(await useCharge()(order, 'wxpay')).toBe(result)
    expect(isConfirming('1')).toBe(code === 0)
    expect(pay).toHaveBeenCalledTimes(times)
  },
)

test('what another tab pays for while the answer is on its way is paid for there', async () => {
  call.mockImplementation(async () => {
    noteAttempt(['2'], '1,2')
    return { code: 1, data: 'info', msg: '', status: 200, told: false } as never
  })
  expect(await useCharge()(order, 'wxpay')).toBe('confirming')
  expect(pay).not.toHaveBeenCalled()
})

test('live coins are asked for without flags, and who may not pay reads why', async () => {
  call.mockResolvedValue({ status: 200, res: { code: 'NO_AUTH', message: '请先实名认证' } } as never)
  const asked = vi.spyOn(feedback, 'ask').mockResolvedValue(true)
  expect(await useCharge()({ order_sn: '3', order_type: 'recharge' }, 'wxpay')).toBe('refused')
  const fields = { order_sn: '3', order_type: 'recharge', type: 'wechat', method: 'APP' }
  expect(call).toHaveBeenCalledWith('POST /pay/payment', fields)
  expect(asked).toHaveBeenCalledWith({ title: '提示', content: '请先实名认证', notice: true })
  expect(pay).not.toHaveBeenCalled()
})

test('who has yet to name the account that pays is asked for it, and nothing else, on the same page', async () => {
  const refusal = { code: 4001, msg: '', status: 200, told: false } as never
  call.mockReset().mockResolvedValue(refusal)
  payer.name = vi.fn().mockResolvedValue(true)
  expect(await useCharge()({ order_sn: '4', order_type: 'goods' }, 'wxpay')).toBe('refused')
  expect(payer.name).toHaveBeenCalledOnce()
  expect(call).toHaveBeenCalledOnce()
  expect(pay).not.toHaveBeenCalled()

  vi.spyOn(pages, 'topPage').mockReturnValueOnce({} as pages.Page)
  expect(await payment.begun(Promise.resolve(refusal))).toMatchObject({ told: true })
  expect(payer.name).toHaveBeenCalledOnce()
})
