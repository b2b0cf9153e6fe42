import { ref, watch } from 'vue'
import { now } from './clock'
import { topPage } from './pages'

// Midnight passes while people look. What tells of days follows at once, and figures are asked for again.

/** A moment as the server writes it: in China, wherever the phone is. */
export const chinaTime = (time: number) =>
  new Date(time + 8 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ')

/** The day on which the server has it, such as 2024-03-05. */
export const chinaDay = (time: number) => chinaTime(time).slice(0, 10)

/** Today's, as long as it is that. */
export const today = ref('')
/** When today began where the phone is, which may be abroad. */
export const dawn = ref(0)

/** Wherever that is, days begin with a quarter of an hour. */
const quarter = 900_000
let next: ReturnType<typeof setTimeout> | undefined

function turn() {
  clearTimeout(next)
  const time = now()
  today.value = chinaDay(time)
  dawn.value = new Date(time).setHours(0, 0, 0, 0)
  next = setTimeout(pass, quarter - (time % quarter))
}

/** Whoever comes back later asks anyway. The others do within a minute, and not all in the same second. */
function pass() {
  const before = today.value
  turn()
  const page = topPage()
  const isInSight = () => page === topPage() && !document.hidden
  if (today.value === before || !isInSight()) return
  setTimeout(() => isInSight() && page?.hooks.day.forEach(ask => ask()), 5000 + 55_000 * Math.random())
}

watch(now, turn, { immediate: true, flush: 'sync' })
// Before the page shows: what it asks for then may depend on the day.
addEventListener('visibilitychange', turn, { capture: true })
