import { expect, test, vi } from 'vitest'
import * as request from '@/platform/request'
import * as people from '@/store/user'
import { claimCard, useGiftCard } from './card'

const visits: (() => unknown)[] = []
vi.mock('@/platform/page', async original => ({
  ...(await original<object>()),
  onShow: (act: () => unknown) => visits.push(act),
}))

const call = vi.spyOn(request, 'call')
vi.spyOn(people, 'userinfo').mockReturnValue({ czb_price: '20.00' } as never)
const refreshUser = vi.spyOn(people, 'refreshUser')

const granted = { code: 1, msg: '领取成功', status: 200 }
const refused = { code: 0, msg: '您已领取过', status: 200 }
const lost = { msg: '', status: 0 }

/** By what is answered, and what the record says afterwards, if it can be had. */
test.each([
  ['comes when it is granted', granted, '20.00', true],
  ['stays away when it is refused, whatever else came onto it', refused, '1020.00', false],
  ['has come although the answer got lost', lost, '1020.00', true],
  ['has not come, and nobody said so', lost, '20.00', false],
  ['may be claimed again where nothing is known', lost, undefined, false],
])('a card %s', async (_, reply, czb_price, hasCome) => {
  call.mockResolvedValue({ told: true, ...reply } as never)
  refreshUser.mockResolvedValue((czb_price && { czb_price }) as never)
  expect(await claimCard(1)).toMatchObject({ hasCome })
})

test('what was claimed on another page counts at the next visit, and nobody is offered a card twice', async () => {
  people.user.isLogin = true
  refreshUser.mockResolvedValue({ czb_price: '0.00' } as never)
  const card = useGiftCard(1)
  await vi.waitFor(() => expect(card.isOffered).toBe(true))
  card.offer(false)
  await visits[0]!()
  expect(card.isOffered).toBe(false)
  refreshUser.mockResolvedValue({ czb_price: '20.00' } as never)
  await visits[0]!()
  expect(card.balance).toBe('20.00')
})
