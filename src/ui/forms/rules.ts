/** A mainland mobile number. */
export const isMobile = (text: unknown): text is string =>
  typeof text === 'string' && /^1[3-9]\d{9}$/.test(text)

/** What a field of a form has to be, and what the user reads when it isn't. */
export interface Rule<Values extends object = Record<string, unknown>> {
  name: keyof Values & string
  checkType: keyof typeof tests
  /** For `string`: the smallest and the largest length, as in "6,16". For `count`: how many at least. */
  checkRule?: string
  errorMsg: string
  /** The rule counts only where this is true. */
  when?: (values: Values) => unknown
  /** The id of the element where it can be mended. */
  anchor?: string
}

const tests = {
  notnull: (value: string) => value !== '',
  string: (value: string, lengths = '') => {
    const [least = 0, most = Infinity] = lengths.split(',').map(Number)
    const { length } = [...value]
    return length >= least && length <= most
  },
  phoneno: isMobile,
  email: (value: string) => /^[\w.%+-]+@[a-z\d.-]+\.[a-z]{2,}$/i.test(value),
  zipcode: (value: string) => /^\d{6}$/.test(value),
  /** Something behind the prompt, which is 0, or a tick. */
  chosen: (value: string) => !['', '0', 'false'].includes(value),
  count: (value: string, least = '1') => Number(value) >= Number(least),
}

/** Of a list only its length counts. */
const textOf = (value: unknown) => String((Array.isArray(value) ? value.length : value) ?? '')

export const formChecker = {
  /** What is wrong, after a check that found something, in which field, and where that stands. */
  error: '',
  field: undefined as string | undefined,
  anchor: undefined as string | undefined,

  /** Do all rules hold? The first one that doesn't tells why. */
  check<Values extends object>(values: Values, rules: Rule<Values>[]) {
    const broken = rules.find(
      ({ name, checkType, checkRule, when }) =>
        (!when || when(values)) && !tests[checkType](textOf(values[name]), checkRule),
    )
    this.error = broken?.errorMsg ?? ''
    this.field = broken?.name
    this.anchor = broken?.anchor
    return !broken
  },
}
