import { beforeEach, expect, test, vi } from 'vitest'
import { user } from '@/store/user'

const { back, toLogin, shows } = vi.hoisted(() => ({
  back: vi.fn(),
  toLogin: vi.fn(),
  shows: [] as (() => void)[],
}))
vi.mock('@/corvex', () => ({ back, toLogin }))
vi.mock('@/platform/page', () => ({ onShow: (act: () => void) => shows.push(act) }))
const { useInvited } = await import('./invited')

const load = vi.fn()
const show = () => shows.at(-1)!()

beforeEach(() => {
  vi.clearAllMocks()
  user.isLogin = false
  useInvited(load)
})

test('a visitor signs in, then the page loads, once', () => {
  show()
  expect(toLogin).toHaveBeenCalledOnce()
  user.isLogin = true
  show()
  show()
  expect(load).toHaveBeenCalledOnce()
  expect(back).not.toHaveBeenCalled()
})

test('what is loaded at every visit closes once the login is over', () => {
  user.isLogin = true
  useInvited(load, { everyVisit: true })
  show()
  show()
  expect(load).toHaveBeenCalledTimes(2)
  user.isLogin = false
  show()
  expect(back).toHaveBeenCalledOnce()
})

test('who is signed in loads at once, and who turns the login down goes home', () => {
  show()
  show()
  expect(load).not.toHaveBeenCalled()
  expect(back).toHaveBeenCalledOnce()
  user.isLogin = true
  useInvited(load)
  show()
  expect(load).toHaveBeenCalledOnce()
})
