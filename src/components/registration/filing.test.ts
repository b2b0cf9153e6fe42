import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import type { Paper } from '@/api/registration'
import { feedback } from '@/platform/feedback'
import { useFiling } from './filing'
import { blankPaper } from './paper'

const asked = vi.hoisted(() => vi.fn<(endpoint: string, fields: Partial<Paper>) => object>())
vi.mock('@/platform/request', async original => ({ ...(await original<object>()), call: asked }))
vi.mock('@/platform/page', () => ({ usePage: () => ({ query: {} }), useOnTop: () => () => false }))
vi.mock('@/platform/wait', () => ({ wait: async () => {} }))

const lost = { status: 0, msg: '', told: true }
const underReview = { code: 1, status: 200, msg: '', data: { audit_status: 'A' } }

function fill({ renew = async () => true, corrected = (): number | undefined => undefined } = {}) {
  const state = reactive({ paper: { ...blankPaper('company'), card_no: '6222' }, unsure: '' })
  const refused = { renew, corrected, notice: () => undefined }
  const steps = { isFine: async () => true, isWrong: () => false, go: async () => {} }
  const forget = vi.fn()
  const [submit] = useFiling({ kind: 'company', state, whose: () => ({}), refused, steps, forget })
  return { state, submit, forget }
}

test('an account that is changed after the answer got lost is never said to be filed', async () => {
  const { state, submit, forget } = fill()
  asked.mockReturnValue(lost)
  await submit()
  state.paper.card_no = '6217'
  asked.mockReturnValue(underReview)
  await submit()
  expect(feedback.question?.about.content).toMatch('没有提交')
  expect(forget).not.toHaveBeenCalled()
  state.paper.card_no = '6222'
  await submit()
  expect(forget).toHaveBeenCalled()
})

test('what was sent once more counts where the first try never arrived', async () => {
  const { state, submit, forget } = fill()
  const answers = [lost, { ...underReview, data: null }, { ...underReview, data: null }, lost, underReview]
  asked.mockImplementation(() => answers.shift()!)
  await submit()
  state.paper.card_no = '6217'
  await submit()
  expect(forget).toHaveBeenCalled()
})

test('an account that was corrected on another phone is shown before it is sent', async () => {
  const { state, submit } = fill({
    corrected: () => 7,
    async renew() {
      state.paper.card_no = '6217'
      return true
    },
  })
  asked.mockClear()
  await submit()
  expect(asked).not.toHaveBeenCalled()
  asked.mockReturnValue({ code: 1, status: 200, msg: '', data: null })
  await submit()
  expect(asked.mock.lastCall?.[1].card_no).toBe('6217')
})
