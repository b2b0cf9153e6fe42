// What people paste into a field of digits.

/** "+86 138-0000-0001" is a number too. */
export const digitsOf = (text: string) => text.replace(/\D/g, '').replace(/^86(?=\d{11})/, '')

/** The code in a whole text message, else the digits that there are. */
export const codeIn = (text: string) => text.match(/(?:^|\D)(\d{6})(?!\d)/)?.[1] ?? digitsOf(text)

/** An amount of money as it may be typed, with no more than its cents. */
export const amountIn = (text: string) => text.replace(/[^\d.]/g, '').match(/^\d*\.?\d{0,2}/)![0]
