import { beforeEach, expect, test, vi } from 'vitest'
import type { GroupGoods, GroupItem, OpenTeam } from '@/api/groups'
import { parseQuery } from '@/platform/url'
import { user } from '@/store/user'

const { call, msg, replacePage } = vi.hoisted(() => ({ call: vi.fn(), msg: vi.fn(), replacePage: vi.fn() }))
vi.mock('@/platform/request', async original => ({
  ...(await original<object>()),
  call,
  ok: ({ code }: { code?: number }) => code === 1,
}))
const shows: (() => unknown)[] = []
vi.mock('@/platform/page', () => ({
  usePage: () => ({}),
  useOnTop: () => () => true,
  repeatWhileShown: vi.fn(),
  onVisit: (act: () => unknown) => shows.push(act) && act(),
}))
vi.mock('@/platform/pages', () => ({ replacePage }))
vi.mock('@/corvex', async () => ({ ...(await import('@/corvex/money')), msg, toLogin: vi.fn() }))
const { useGroupGoods } = await import('./goods')

const ladder = [
  { id: 1, people_num: 2, discount: 90 },
  { id: 2, people_num: 5, discount: 80 },
]
const team = { id: 7, ladder_id: 1, user: { nickname: '林小满' } } as OpenTeam
const rice = {
  id: 503,
  price: '10.00',
  spu: [{ id: 1, name: '规格', item: [{ name: '10斤' }] }],
  sku: [{ id: 50301, price: '10.00', market_price: '12.00', stock: 9, difference: ['10斤'] }],
  is_ladder: 1,
  purchase_limit: 0,
  groups: { type: 1, number: 0, list: [team], ladder, choiceList: null },
} as unknown as GroupGoods

async function open(facts: Partial<GroupGoods> = {}, limit = 1) {
  call.mockImplementation((endpoint: string) => {
    if (endpoint.endsWith('/stock')) return { code: 1, data: 9 }
    return endpoint.endsWith('Limit') ? { code: limit } : { code: 1, data: { ...rice, ...facts } }
  })
  const state = useGroupGoods({ id: '503' })
  await vi.waitFor(() => expect(state.picker).toBeDefined())
  return state
}
const sent = (): GroupItem | undefined => {
  const url = replacePage.mock.lastCall?.[0] as string | undefined
  return url && JSON.parse(parseQuery(url.split('?')[1]!).data!)[0]
}

beforeEach(() => {
  vi.clearAllMocks()
  user.isLogin = true
})

test('first everything has to be chosen', async () => {
  const state = await open()
  state.SubmitData('group')
  await state.ProcessingData()
  expect(msg).toHaveBeenLastCalledWith('请选择完成规格')
  state.picker!.skuClick(0, '10斤')
  await state.ProcessingData()
  expect(msg).toHaveBeenLastCalledWith('请选择阶梯拼团人数')
  expect([state.isChoice, sent()]).toEqual(['group', undefined])
  state.tapLadder(ladder[1]!)
  expect(state.groupPrice).toBe('8.00')
  await state.ProcessingData()
  expect(sent()).toMatchObject({ sku_id: 50301, number: 1, groups_id: 0, ladder_id: 2, type: 'group' })
})

test('whoever joins a team pays its price, and whoever buys alone joins none', async () => {
  const state = await open()
  state.picker!.skuClick(0, '10斤')
  state.tapLadder(ladder[1]!)
  state.SubmitData('group', team)
  expect(state.groupPrice).toBe('9.00')
  await state.ProcessingData()
  expect(sent()).toMatchObject({ groups_id: 7, ladder_id: 1 })
  state.SubmitData('alone')
  await state.ProcessingData()
  expect(sent()).toMatchObject({ groups_id: 0, ladder_id: null, type: 'alone' })
})

test('the button of a team that has filled up meanwhile doesn’t begin another one unasked', async () => {
  const state = await open()
  state.SubmitData('group', team)
  shows.at(-1)!()
  await vi.waitFor(() => expect([state.isChoice, state.team]).toEqual([undefined, undefined]))
  expect(msg).toHaveBeenLastCalledWith(expect.stringContaining('该团已满员'), 3000)
})

test.each([
  ['who has bought enough stays', 3, 'group', false],
  ['a mere no of the check lets pass', 0, 'group', true],
  ['alone there is no limit', 3, 'alone', true],
] as const)('%s', async (_, limit, mode, goes) => {
  const state = await open({ purchase_limit: 2, is_ladder: 0 }, limit)
  state.picker!.skuClick(0, '10斤')
  state.SubmitData(mode)
  await state.ProcessingData()
  expect(replacePage).toHaveBeenCalledTimes(goes ? 1 : 0)
})
