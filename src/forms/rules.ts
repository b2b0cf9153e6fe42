/** A mainland mobile number. */
export const isMobile = (text: unknown): text is string =>
  typeof text === 'string' && /^1[3-9]\d{9}$/.test(text)
