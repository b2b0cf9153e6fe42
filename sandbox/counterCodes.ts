import encode from 'qr'
import type { CodeModel } from '../src/api/console'
import { png } from './png'

/** Where the codes on the counter of a store lead. */
export const codeLink = (origin: string, store: number | string, model: CodeModel = 1) =>
  `${origin}/#/pages/paymentZhongzhuan?shopId=${store}${model === 2 ? '&type=1' : ''}`

export const codePicture = (origin: string, store: number | string, model: CodeModel) =>
  `${origin}/cdn/code/${store}-${model}.png`

const frames = { 1: [250, 44, 25], 2: [26, 158, 63] } as const

/** To be printed: red frames earn red packets, green ones free coupons. */
export function drawCode(origin: string, store: string, model: CodeModel) {
  const code = encode(codeLink(origin, store, model), 'raw', { border: 3, scale: 20 })
  const rows = code.map(row => [...side, ...row.map(Number), ...side])
  const edge = Array.from({ length: frame }, () => rows[0]!.map(() => 2))
  return png([...edge, ...rows, ...edge], [[255, 255, 255], [31, 31, 31], [...frames[model]]])
}

const frame = 40
const side = Array.from({ length: frame }, () => 2)
