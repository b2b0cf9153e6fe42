import { markRaw, reactive, shallowReactive, type Component } from 'vue'
import { listen } from './events'
import { holdTaps } from './motion'
import { fetchPart } from './parts'

interface Toast {
  text: string
  icon?: 'success' | 'error'
}

export interface Question {
  title?: string
  content: string
  confirmText?: string
  cancelText?: string
  /** Only to be read, not to be decided. */
  notice?: boolean
}

export interface Choice {
  title?: string
  items: string[]
  /** Their classes, where the items have any. */
  icons?: string[]
}

interface Open<T, A> {
  about: T
  answer: (answer: A) => void
}

/** What `Feedback.vue` shows over all pages. */
export const feedback = reactive({
  toast: undefined as Toast | undefined,
  mask: undefined as string | undefined,
  question: undefined as Open<Question, boolean> | undefined,
  choice: undefined as Open<Choice, number> | undefined,
  sheet: undefined as Open<{ view: Component; props: object }, unknown> | undefined,
})

let fade: ReturnType<typeof setTimeout> | undefined

export function toast(text: string, options: { icon?: Toast['icon']; duration?: number } = {}) {
  if (!text) return
  clearTimeout(fade)
  feedback.toast = { text, icon: options.icon }
  fade = setTimeout(() => (feedback.toast = undefined), options.duration ?? 2000)
}

/** What was asked for can't be reached. */
export const tellLost = () => toast('网络不给力，请稍后再试')

/** What is being waited for, the newest last. */
let waits: { text: string }[] = []

function cover(some: typeof waits) {
  waits = some
  feedback.mask = waits.at(-1)?.text
}

export const hideLoading = () => cover([])

/** What has just ended had lost its page: whatever comes next of it covers no other one. */
let isLeft = false

/**
 * A mask for as long as the work lasts, whatever its outcome and whatever is said meanwhile, and the page is there. So
 * what was on the screen at the tap is what is sent.
 */
export async function whileLoading<T>(text: string, work: Promise<T>) {
  const mine = { text }
  if (!isLeft) {
    clearTimeout(fade)
    feedback.toast = undefined
    cover([...waits, mine])
  }
  try {
    return await work
  } finally {
    isLeft = !waits.includes(mine)
    // What comes next takes over the mask as it stands.
    setTimeout(() => {
      isLeft = false
      cover(waits.filter(wait => wait !== mine))
    })
  }
}

/** Each turns down something that is being asked, the newest last. */
const asked = shallowReactive(new Set<() => void>())

export const isAsking = () => asked.size > 0

/** Turns down what was asked last, as the back button does. */
export const dismiss = () => [...asked].at(-1)!()

/** Answers for whoever can't, or is gone. */
export function decline() {
  feedback.question?.answer(false)
  feedback.choice?.answer(-1)
}
listen('loginLost', decline)

/** Only one question of a kind stands open: a newer one turns it down. */
function pose<T, A>(kind: 'question' | 'choice' | 'sheet', about: T, none: A) {
  const open = feedback as unknown as Record<typeof kind, Open<T, A> | undefined>
  return new Promise<A>(resolve => {
    open[kind]?.answer(none)
    const answer = (given: A) => {
      open[kind] = undefined
      asked.delete(turnDown)
      holdTaps()
      resolve(given)
    }
    const turnDown = () => answer(none)
    open[kind] = { about, answer }
    asked.add(turnDown)
  })
}

/** A modal dialog; true when it is confirmed. */
export const ask = (about: Question | string) =>
  pose('question', typeof about === 'string' ? { title: '提示', content: about } : about, false)

/** A dialog that is only to be read. */
export const notify = (content: string) => ask({ title: '提示', content, notice: true })

/** An action sheet; the index of the chosen item, or -1. */
export const choose = (about: Choice | string[]) =>
  pose('choice', Array.isArray(about) ? { items: about } : about, -1)

type Overlay = 'Cropper' | 'PaymentStandIn' | 'Scanner' | 'ShareGuide' | 'SharePreview' | 'AccountStandIn'

/** The views that `present` shows. They are components, which name themselves here (`ui/overlays`). */
export const overlays = {} as Record<Overlay, () => Promise<{ default: Component }>>

/**
 * Lays a view over all pages until it emits `answer`. What the phone does elsewhere, and a browser can't, is asked and
 * shown like that: `const paid = await present<boolean>('PaymentStandIn', { order })`.
 */
export async function present<Answer>(overlay: Overlay, props: object = {}) {
  const view = await fetchPart(overlays[overlay]).catch(tellLost)
  if (!view) return undefined
  return pose<object, Answer | undefined>('sheet', { view: markRaw(view.default), props }, undefined)
}
