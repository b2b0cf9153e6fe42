import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import type { UserInfo } from '@/api/user'
import { emit } from '@/platform/events'
import { storage } from '@/platform/storage'
import { logout } from '@/store/chat'
import { login } from '@/store/user'
import { useKeptState } from './draft'

vi.mock('@/platform/request', async original => ({
  ...(await original<object>()),
  call: async () => ({ code: 1, status: 200, data: null }),
}))

const enter = (id: number) => login({ id, token: `${id}` } as UserInfo)

/** The form as it stands when somebody opens it for this merchant. */
function open(merchant = '') {
  const state = reactive({ name: '' })
  const scope = effectScope()
  const forget = scope.run(() => useKeptState('company', merchant, state))!
  return { state, forget, close: () => scope.stop() }
}

async function type(name: string, merchant = '') {
  const form = open(merchant)
  form.state.name = name
  await nextTick()
  return form
}

beforeEach(() => {
  localStorage.clear()
  enter(1)
})

test('what was typed is there again, for the same person and the same merchant', async () => {
  ;(await type('老周')).close()
  expect(open().state.name).toBe('老周')
  expect(open('800004').state.name).toBe('')
  emit('loginLost', {})
  enter(1)
  expect(open().state.name).toBe('老周')
  emit('loginLost', {})
  enter(2)
  expect(open().state.name).toBe('')
  enter(1)
  expect(open().state.name).toBe('')
})

test('an agent who files for one merchant keeps what was begun for another', async () => {
  ;(await type('老周', '800002')).close()
  ;(await type('小满', '800004')).forget()
  expect(open('800002').state.name).toBe('老周')
  expect(open('800004').state.name).toBe('')
})

test('nothing of it stays once it was sent, or the person has signed out', async () => {
  ;(await type('老周')).forget()
  expect(open().state.name).toBe('')
  const form = await type('老周')
  logout()
  form.state.name = '老周烩面'
  await nextTick()
  expect(storage.get('ruzhu_data')).toBeUndefined()
})
