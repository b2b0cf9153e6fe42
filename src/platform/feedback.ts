import { markRaw, reactive, type Component } from 'vue'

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
}

interface Open<T, A> {
  about: T
  answer: (answer: A) => void
}

/** What `Feedback.vue` shows over all pages. Toast and mask share one place: the newer replaces the older. */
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
  feedback.mask = undefined
  feedback.toast = { text, icon: options.icon }
  fade = setTimeout(() => (feedback.toast = undefined), options.duration ?? 2000)
}

export function showLoading(text = '') {
  clearTimeout(fade)
  feedback.toast = undefined
  feedback.mask = text
}

export const hideLoading = () => (feedback.mask = undefined)

/** A mask for as long as the work lasts, whatever its outcome. */
export async function whileLoading<T>(text: string, work: Promise<T>) {
  showLoading(text)
  try {
    return await work
  } finally {
    hideLoading()
  }
}

/** Turns down what is being asked, as the back button does. Was there anything? */
export function dismiss() {
  const { question, choice, sheet } = feedback
  question?.answer(false)
  choice?.answer(-1)
  sheet?.answer(undefined)
  return Boolean(question || choice || sheet)
}

/** A modal dialog; true when it is confirmed. */
export const ask = (about: Question | string) =>
  new Promise<boolean>(resolve => {
    feedback.question?.answer(false)
    feedback.question = {
      about: typeof about === 'string' ? { title: '提示', content: about } : about,
      answer: answer => {
        feedback.question = undefined
        resolve(answer)
      },
    }
  })

/** An action sheet; the index of the chosen item, or -1. */
export const choose = (about: Choice | string[]) =>
  new Promise<number>(resolve => {
    feedback.choice?.answer(-1)
    feedback.choice = {
      about: Array.isArray(about) ? { items: about } : about,
      answer: answer => {
        feedback.choice = undefined
        resolve(answer)
      },
    }
  })

/**
 * Lays a view over all pages until it emits `answer`. What the phone does elsewhere, and a browser can't, is asked and
 * shown like that: `const paid = await present<boolean>(() => import('./Payment.vue'), { order })`.
 */
export async function present<Answer>(load: () => Promise<{ default: Component }>, props: object = {}) {
  const view = await load().catch(() => toast('网络不给力，请稍后再试'))
  if (!view) return undefined
  feedback.sheet?.answer(undefined)
  return new Promise<Answer | undefined>(resolve => {
    feedback.sheet = {
      about: { view: markRaw(view.default), props },
      answer: answer => {
        feedback.sheet = undefined
        resolve(answer as Answer | undefined)
      },
    }
  })
}
