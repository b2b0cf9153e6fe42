import { shallowRef } from 'vue'
import type { LiveFrame } from '@/api/frames'
import type { Live } from '@/api/live'

export interface Line {
  key: number
  form: LiveFrame['form']
  text: string
}

const platform: Omit<Line, 'key'> = {
  form: { id: 0, nickname: '平台提醒' },
  text: '欢迎来到直播间，直播间内禁止未成年人打赏礼物或进行直播/连麦，禁止主播诱导观众私下交易，直播及连麦时禁止出现违法违规、色情低俗、抽烟酗酒等内容。发现违规直播请及时向平台反馈。',
}

/** Frames may name their room by a number where the room's own record has a text, or the other way round. */
export const isAbout = ({ group }: Pick<LiveFrame, 'group'>, room?: Pick<Live, 'liveid'>) =>
  room !== undefined && String(group) === String(room.liveid)

const spoken = ['msg', 'seek', 'follow', 'review']

/** A room may talk for hours: nobody scrolls back further. */
const kept = 200

/** Where many talk at once, what they say comes in small groups, this many ms apart. */
const breath = 300

/** Drops what the same person says twice within a second. */
export function repeats() {
  let last = { key: '', time: 0 }
  return ({ form, message }: Pick<LiveFrame, 'form' | 'message'>) => {
    const [key, time] = [`${form.id}_${message.text}`, performance.now()]
    if (key === last.key && time - last.time <= 1000) return true
    last = { key, time }
    return false
  }
}

/** What is said in a room. */
export function useLines() {
  const lines = shallowRef<Line[]>([])
  const isRepeated = repeats()
  let count = 0
  let waiting: Line[] = []
  let last = 0

  function show() {
    lines.value = [...lines.value, ...waiting].slice(-kept)
    waiting = []
    last = performance.now()
  }

  function add({ form, text }: Omit<Line, 'key'>) {
    waiting.push({ key: count++, form, text })
    if (waiting.length > 1) return
    const pause = last + breath - performance.now()
    if (pause > 0) setTimeout(show, pause)
    else show()
  }

  function hear(frame: Pick<LiveFrame, 'form' | 'message'>) {
    if (spoken.includes(frame.message.type) && !isRepeated(frame))
      add({ form: frame.form, text: frame.message.text })
  }
  return { lines, hear, warn: () => add(platform) }
}

/** Light enough to be read on the dark ground of a line, whatever the picture behind it shows. */
const colours = [
  ...['#ffb27a', '#fff', '#ffb27a', '#ffc36b', '#93e09e'],
  ...['#c3ea8c', '#93e09e', '#c9b5f0', '#ffa8dc', '#ffa8dc'],
]

/** The colour of somebody's name. */
export const colourOf = (id: number) => colours[Math.floor(id % 10)]
