/**
 * The colours of the app. Templates have them as classes (`text-alarm`), and styles by their names
 * (`theme('colors.alarm')`).
 */
export const brand = '#fe5400'
export const alarm = '#fa2c19'
/** Where main buttons, and what is drawn like them, begin on their way to `alarm`. */
export const bright = '#ff6a2b'
/** Behind the head of main pages. */
export const wash = '#ffdccb'
export const ink = '#1f1f1f'
export const second = '#666666'
export const third = '#717171'
/** What is to be typed or chosen, where nothing is yet. */
export const hint = '#858585'
export const faint = '#bbbbbb'
export const line = '#f0f0f0'
export const ground = '#f6f6f6'
export const gold = { DEFAULT: '#f7d9a3', dark: '#3a2d28', darker: '#1d1613' }
