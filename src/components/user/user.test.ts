import { expect, test } from 'vitest'
import { effectScope } from 'vue'
import type { ChatFrame } from '@/api/chat'
import { emit } from '@/platform/events'
import { nameOf } from './member'
import { useServiceCount } from './serviceCount'

test.each([
  ['', '请设置昵称'],
  ['DZ88a', 'ID:800001'],
  ['小满', '小满'],
])('somebody nicknamed "%s" is called %s', (nickname, name) =>
  expect(nameOf({ nickname, invite_code: '800001' })).toBe(name),
)

test('greetings and lists of the customer service are no messages that wait', () => {
  const count = effectScope().run(useServiceCount)!
  const say = (type: string, text?: string) =>
    emit('onService', {
      type: 'service',
      message: { type, content: text && { text } },
    } as unknown as ChatFrame)
  say('text', '您好')
  say('text', '欢迎使用在线客服，当前为智能客服在线')
  say('list', '常见问题')
  say('end')
  expect(count.value).toBe(1)
  emit('onClear', {})
  expect(count.value).toBe(0)
})
