import { nextTick } from 'vue'
import type { Endpoint, Send } from '@/api'
import { onVisit } from '@/platform/page'
import { storage } from '@/platform/storage'
import { today } from '@/platform/today'
import { answerKey } from '@/platform/wire'
import { user } from '@/store/user'
import { useAnswer } from './answer'

/**
 * `useAnswer` for figures of a day. It doesn't begin with those of another one, and asks anew when the day is over, or
 * when people come back after that.
 */
export const useTodays = ((endpoint: Endpoint, send: Send<Endpoint>, ...reading: []) => {
  const key = answerKey(endpoint, send)
  const dayKey = `${key} day` as const
  if (storage.get(dayKey) !== today.value) storage.remove(key)
  const [figure, find, fault] = useAnswer(endpoint, send, ...reading)

  let asked = ''
  async function ask() {
    const day = (asked = today.value)
    const found = await find()
    if (found) storage.set(dayKey, day)
    return found
  }
  onVisit(async () => {
    // Most pages ask at each visit anyway.
    await nextTick()
    if (user.isLogin && asked && asked !== today.value) void ask()
  })
  return [figure, ask, fault]
}) as typeof useAnswer
