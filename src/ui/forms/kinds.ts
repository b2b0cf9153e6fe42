import type { Ref } from 'vue'
import {
  accountIn,
  amountIn,
  codeIn,
  compact,
  countIn,
  digitsOf,
  type Fit,
  fitted,
  idIn,
  mobileIn,
} from './typed'

type Kind = Partial<Fit> & Record<string, unknown>

/** What can be typed: the keyboard for it, what the phone can fill in, and how what comes in is read. */
const kinds = {
  mobile: { type: 'tel', autocomplete: 'tel-national', read: mobileIn, most: 11 },
  /** Any number that can be called. */
  phone: { inputmode: 'tel', autocomplete: 'off', read: compact, most: 20 },
  email: { type: 'email', autocomplete: 'email', read: compact },
  /** The number by which friends know somebody. */
  id: { inputmode: 'numeric', autocomplete: 'off', read: idIn },
  /** The same of who wins stores for the platform. It may have letters. */
  agent: { autocomplete: 'off', autocapitalize: 'off', read: idIn },
  /** Of an account, as at a power company. */
  number: { inputmode: 'numeric', autocomplete: 'off', read: compact, most: 20 },
  /** Of a paper, a parcel or a clerk. It may have letters. */
  serial: { autocomplete: 'off', autocapitalize: 'off', read: compact },
  /** Of an account at a bank. Those of firms are longer than cards. */
  bankAccount: { inputmode: 'numeric', autocomplete: 'off', read: compact, most: 40 },
  code: { inputmode: 'numeric', autocomplete: 'one-time-code', read: codeIn, most: 11 },
  amount: { inputmode: 'decimal', autocomplete: 'off', read: amountIn, whole: true },
  count: { inputmode: 'numeric', autocomplete: 'off', read: countIn, most: 6, whole: true },
  account: { autocomplete: 'username', autocapitalize: 'off', read: accountIn, most: 16 },
  /** Where Alipay pays to: a mobile number or an e-mail address. */
  alipay: { autocomplete: 'off', autocapitalize: 'off', read: (text: string) => accountIn(compact(text)) },
  password: { autocomplete: 'current-password', most: 16 },
  newPassword: { autocomplete: 'new-password' },
  payPassword: { inputmode: 'numeric', autocomplete: 'off', read: digitsOf, most: 6 },
  text: {},
} satisfies Record<string, Kind>

export type FieldKind = keyof typeof kinds

/**
 * What makes an input a field of this kind, which fills in `text`: `v-bind="fieldOf('text', text, 100)" :value="text"`.
 * It takes `most` characters, if not as many as usual. Unlike `v-model`, it counts a word that the keyboard still
 * holds, as many do with English ones: people see it, and send it.
 */
export function fieldOf(kind: FieldKind, text: Ref<string>, most?: number) {
  const { read, whole, most: usual, ...attributes } = kinds[kind] as Kind
  const limit = most ?? usual

  /** The word that the keyboard holds. */
  let held = ''

  function take(event: Event) {
    const field = event.target as HTMLInputElement
    const { data, isComposing } = event as InputEvent
    // It was sent in the middle of its last word, which some keyboards bring once more when they are done with it.
    if (!isComposing && held && !text.value && field.value.trim() === held) field.value = ''
    held = ''

    const { value, selectionEnd } = field
    const behind = value.length - (selectionEnd ?? value.length)
    const before = String(text.value ?? '')
    const fitting = read ? fitted(value, before, { read, whole, most: limit }, behind) : value
    if (fitting !== value) {
      // Somebody is still putting a word together, and would lose it.
      if (isComposing) return
      field.value = fitting
      const caret = Math.max(0, fitting.length - behind)
      if (behind) field.setSelectionRange(caret, caret)
    }
    text.value = fitting
    if (isComposing) held = data?.trim() ?? ''
  }

  return {
    ...attributes,
    ...(!read && limit && { maxlength: limit }),
    onInput: take,
    onCompositionend: take,
  }
}
