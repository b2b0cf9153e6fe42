import { ref } from 'vue'
import { storage } from './storage'

// Many phones are off by minutes, some by days. What the server decides is held against its own time.

/** Ms by which the server is ahead of the phone, as far as its answers have told. */
const ahead = ref(storage.get('corvex:ahead') ?? 0)

/** The server's time, in ms. What shows follows as soon as it is known. */
export const now = () => Date.now() + ahead.value

/** An answer has come to what was asked at `asked` by the phone, and names the second in which it was written. */
export function heedClock(date: string | null | undefined, asked: number) {
  const time = Date.parse(date ?? '')
  if (!time) return
  const known = Math.min(Math.max(ahead.value, time - Date.now()), time + 1000 - asked)
  if (known === ahead.value) return
  ahead.value = known
  storage.set('corvex:ahead', known)
}
