/*
 * Feeds `useLoad` with replies made by hand, to see which fault each one leaves and when an answer
 * is dropped or asked for again. Without `waits`, `useLoad` asks by itself as it is created. A
 * `load()` right after that is the second question already, and the first answer is dropped.
 */
import { expect, test, vi } from 'vitest'
import { emit } from '@/platform/events'
import type { Reply } from '@/platform/request'
import { useLoad } from './load'

const answer = (fields: object) => ({ msg: '', status: 200, told: false, ...fields }) as Reply<string>

test('refused and not reached are told apart, and who has to sign in first is told so', async () => {
  let next = answer({ status: 0 })
  const page = useLoad(async () => next)
  await page.load()
  expect(page.fault).toEqual({ text: '网络不给力', again: true, lost: true })
  next = answer({ status: 500 })
  await page.load()
  expect(page.fault).toEqual({ text: '服务器开小差了', again: true, lost: true })
  next = answer({ code: 0, msg: '文章已下架' })
  await page.load()
  expect(page.fault).toEqual({ text: '文章已下架', again: false })
  next = answer({ status: 401, msg: '请先登录' })
  await page.load()
  expect(page.fault).toEqual({ text: '请先登录', again: false, login: true })
  next = answer({ code: 1, data: '正文' })
  await page.load()
  expect(page).toMatchObject({ data: '正文', fault: undefined })
  // A failure leaves no fault where data stands already.
  next = answer({ status: 0 })
  await page.load()
  expect(page).toMatchObject({ data: '正文', fault: undefined })
})

test('what got lost is asked for again once the server answers anything', async () => {
  let isAway = true
  const ask = vi.fn(async () => answer(isAway ? { status: 0 } : { code: 1, data: '正文' }))
  const page = useLoad(ask)
  await page.load()
  isAway = false
  emit('reached', {})
  emit('reached', {})
  await vi.waitFor(() => expect(page.data).toBe('正文'))
  emit('reached', {})
  // One question at creation, one by `load()`, one for the first `reached`. `load` clears the
  // fault at once, so the later ones find nothing lost.
  expect(ask).toHaveBeenCalledTimes(3)
})

test('what was turned on the page isn’t turned back by an answer that was on its way', async () => {
  let isFollow = 0
  const ask = async () => {
    const data = { isFollow }
    await Promise.resolve()
    return { code: 1, data } as Reply<{ isFollow: number }>
  }
  const profile = useLoad(ask, { waits: true })
  await profile.load()
  const asked = profile.load()
  // Changes the server's value and the page's after `ask` has taken its 0. That 0 is dropped, and
  // `asked` also waits for the second question, which brings 1.
  profile.data!.isFollow = isFollow = 1
  await asked
  expect(profile.data).toEqual({ isFollow: 1 })
})
