import { amountIn, codeIn, digitsOf } from './digits'

const pin = (length: number) => (text: string) => digitsOf(text).slice(0, length)

/** What can be typed: the keyboard for it, what the phone can fill in, and how what comes in by paste is made to fit. */
const kinds = {
  mobile: { type: 'tel', autocomplete: 'tel-national', fit: pin(11) },
  /** Any number that can be called. */
  phone: { inputmode: 'tel', autocomplete: 'off', maxlength: 20 },
  email: { type: 'email', autocomplete: 'email' },
  /** Of an account, as at a power company. */
  number: { inputmode: 'numeric', autocomplete: 'off', maxlength: 20 },
  /** Of an account at a bank. Those of firms are longer than cards. */
  bankAccount: { inputmode: 'numeric', autocomplete: 'off', maxlength: 40 },
  code: {
    inputmode: 'numeric',
    autocomplete: 'one-time-code',
    fit: (text: string) => codeIn(text).slice(0, 11),
  },
  amount: { inputmode: 'decimal', autocomplete: 'off', fit: amountIn },
  count: { inputmode: 'numeric', autocomplete: 'off', fit: pin(6) },
  account: { autocomplete: 'username', autocapitalize: 'off', maxlength: 16 },
  password: { autocomplete: 'current-password', maxlength: 16 },
  newPassword: { autocomplete: 'new-password' },
  payPassword: { inputmode: 'numeric', autocomplete: 'off', fit: pin(6) },
  text: {},
} as const

export type FieldKind = keyof typeof kinds

/** The attributes of a field of this kind, and what it takes of what has been typed. */
export function fieldOf(kind: FieldKind) {
  const { fit = (text: string) => text, ...attributes } = kinds[kind] as Record<string, unknown> & {
    fit?: (text: string) => string
  }
  function textIn(event: Event) {
    const field = event.target as HTMLInputElement
    const fitting = fit(field.value)
    if (fitting !== field.value) field.value = fitting
    return fitting
  }
  return { attributes, textIn }
}
