/** A mainland mobile number. */
export const isMobile = (text: unknown): text is string =>
  typeof text === 'string' && /^1[3-9]\d{9}$/.test(text)

/** What a field of a form has to be, and what the user reads when it isn't. */
export interface Rule {
  name: string
  checkType: keyof typeof tests
  /** For `string`: the smallest and the largest length, as in "6,16". */
  checkRule?: string
  errorMsg: string
}

const tests = {
  notnull: (value: string) => value !== '',
  string: (value: string, lengths = '') => {
    const [least = 0, most = Infinity] = lengths.split(',').map(Number)
    const { length } = [...value]
    return length >= least && length <= most
  },
  phoneno: isMobile,
  zipcode: (value: string) => /^\d{6}$/.test(value),
}

export const formChecker = {
  /** What is wrong, after a check that found something. */
  error: '',

  /** Do all rules hold? The first one that doesn't tells why. */
  check(values: Partial<Record<string, string>>, rules: Rule[]) {
    const broken = rules.find(
      ({ name, checkType, checkRule }) => !tests[checkType](values[name] ?? '', checkRule),
    )
    this.error = broken?.errorMsg ?? ''
    return !broken
  },
}
