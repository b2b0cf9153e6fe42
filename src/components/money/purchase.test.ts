import { beforeEach, describe, expect, test, vi } from 'vitest'
import { useBillPayment } from '@/components/bills/payment'
import { useUpgrade } from '@/components/level/upgrade'
import { noteAttempt } from '@/platform/attempts'
import * as feedback from '@/platform/feedback'
import * as payment from '@/platform/payment'
import * as request from '@/platform/request'
import { storage } from '@/platform/storage'
import { user } from '@/store/user'
import { usePurchase } from './purchase'

const page = { isOnTop: true, close: [] as (() => unknown)[] }
vi.mock('@/platform/page', async original => ({
  ...(await original<object>()),
  useOnTop: () => () => page.isOnTop,
  whileShown: (act: () => () => unknown) => page.close.push(act()),
}))
const pauses: number[] = []
vi.mock('@/platform/wait', () => ({
  wait: (time: number) => new Promise(resolve => setTimeout(resolve, 0, pauses.push(time))),
}))

const pay = vi.spyOn(payment, 'pay')
const choose = vi.spyOn(feedback, 'choose')
const ask = vi.spyOn(feedback, 'ask')
const toast = vi.spyOn(feedback, 'toast')
const done = vi.fn()

/** How many more questions it takes until the server has heard of the money. */
let silence = Infinity
const answers: Record<string, () => object> = {
  'POST /level/upgradation': () => ({ code: 1, data: { id: 7, order_sn: '1' } }),
  'POST /pay/payment': () => ({ code: 1, data: 'info' }),
  'GET /cps.locallife/rechargeList': () => ({ code: 1, data: { data: [] } }),
  'POST /callback/checkOrder': () => ({ code: silence-- > 0 ? 0 : 1 }),
  'POST /bargain/checkOrder': () => ({ code: silence-- > 0 ? 0 : 1, data: { share_code: 'abc' } }),
}
vi.spyOn(request, 'call').mockImplementation(
  async endpoint => ({ msg: '', status: 200, told: true, ...answers[endpoint]!() }) as never,
)

beforeEach(() => {
  localStorage.clear()
  vi.clearAllMocks()
  Object.assign(user, { isLogin: true, token: 'mine' })
  page.isOnTop = true
  for (const close of page.close.splice(0)) close()
  silence = Infinity
  choose.mockResolvedValue(0)
  ask.mockResolvedValue(false)
})

const somebodyElse = () => (user.token = 'theirs')
const leave = () => (page.isOnTop = false)
async function settle() {
  for (let turn = 0; turn < 20; turn++) await new Promise(resolve => setTimeout(resolve))
}

const refresh = async () => {}
const sellers = {
  'an order': () => {
    const buy = usePurchase('buy_num', done)
    return () => buy('1')
  },
  'a level': () => {
    const { buy } = useUpgrade({ refresh, done })
    return () => buy(3)
  },
  'a partner’s level, asked about early': () => {
    const { buy } = useUpgrade({ partner: true, early: true, refresh, done })
    return () => buy(3)
  },
}

const paid = '支付成功'
const waits = '支付结果确认中，请稍候'

test('money that comes after all is found out, without asking for hours at the same pace', async () => {
  pauses.length = 0
  pay.mockResolvedValue('cancelled')
  await sellers['a partner’s level, asked about early']()()
  await settle()
  const minutes = pauses.slice(0, 15).reduce((sum, pause) => sum + pause) / 60_000
  expect(minutes).toBeGreaterThan(10)
  expect(done).not.toHaveBeenCalled()
  silence = 0
  await settle()
  expect(done).toHaveBeenCalledOnce()
})

test('a bill whose page and login went while it was paid is ordered again once its end is known', async () => {
  pay.mockReturnValue(new Promise(() => {}))
  void useBillPayment('mobile', done).pay('1')
  await settle()
  expect(pay).toHaveBeenCalledOnce()
  storage.clear()
  const { isClear } = useBillPayment('mobile', done)
  expect(await isClear('13900001111')).toBe(false)
  silence = 0
  expect(await isClear('13900001111')).toBe(false)
  expect(toast).toHaveBeenLastCalledWith('上一笔充值已支付，请查看充值记录', expect.anything())
  expect(await isClear('13900001111')).toBe(true)
})

describe.each(Object.entries(sellers))('%s', (_, sell) => {
  test.each([
    ['is paid for', 'paid', {}, { told: paid, done: 1 }],
    ['is paid for as it seems', 'unknown', {}, { told: waits, done: 1 }],
    ['is not paid for', 'cancelled', {}, { asked: '支付失败' }],
    ['is paid for while its page goes', 'paid', { paying: leave }, { told: paid, done: 1 }],
    ['is not paid for while its page goes', 'cancelled', { paying: leave }, {}],
    ['is paid for before somebody else comes in', 'paid', { paying: somebodyElse }, {}],
    ['loses its page before it is paid for', 'paid', { choosing: leave }, { pays: 0 }],
    ['loses its buyer before it is paid for', 'paid', { choosing: somebodyElse }, { pays: 0 }],
  ])('%s', async (_, outcome, events: Partial<Record<'choosing' | 'paying', () => unknown>>, expected) => {
    choose.mockImplementation(async () => {
      events.choosing?.()
      return 0
    })
    pay.mockImplementation(async () => {
      if (outcome !== 'cancelled') silence = 2
      events.paying?.()
      return outcome as payment.Outcome
    })
    await sell()()
    await settle()
    expect({
      told: toast.mock.calls[0]?.[0],
      asked: (ask.mock.calls[0]?.[0] as feedback.Question | undefined)?.content,
      done: done.mock.calls.length,
      pays: pay.mock.calls.length,
    }).toEqual({ told: undefined, asked: undefined, done: 0, pays: 1, ...expected })
  })

  test('what was paid for already, as its buyer says or the phone knows, isn’t paid for again', async () => {
    const buy = sell()
    for (const state of ['begun', 'paid']) {
      noteAttempt(['1'], state)
      await buy()
      expect(toast).toHaveBeenLastCalledWith(waits, expect.anything())
    }
    expect(choose).not.toHaveBeenCalled()
    silence = 0
    await settle()
    expect(done).toHaveBeenCalledTimes(1)
  })
})
