import { ref } from 'vue'
import { listen } from '@/platform/events'

const greeting = '欢迎使用在线客服，当前为智能客服在线'

/** How many messages of the customer service wait. Greetings and lists of common questions come by themselves. */
export function useServiceCount() {
  const count = ref(0)
  listen('onService', ({ message }) => {
    const { type, content } = message as { type: string; content?: { text?: string } }
    // The end of a conversation may come without a word.
    if (content && type !== 'list' && content.text !== greeting) count.value++
  })
  listen('onClear', () => (count.value = 0))
  return count
}
