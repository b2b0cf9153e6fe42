import { beforeEach, expect, test, vi } from 'vitest'
import { noteAttempt } from './attempts'
import { isConfirming, useCharge } from './charge'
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

test('what another tab pays for while the answer is on its way is paid for there', async () => {
  call.mockImplementation(async () => {
    noteAttempt(['2'], '1,2')
    return { code: 1, data: 'info', msg: '', status: 200, told: false } as never
  })
  expect(await useCharge()(order, 'wxpay')).toBe('confirming')
  expect(pay).not.toHaveBeenCalled()
})
