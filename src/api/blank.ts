/** What stands in a field that is empty: a text, a number, a switch, or a part with fields of its own. */
export type Blank = '' | 0 | false | Part

interface Part {
  /** Its fields, or those of its rows, by their place among all records. */
  record?: number
  list?: true
  optional?: true
}

/** What the types say of answers: see `scripts/contract.ts`. */
export interface Contract {
  answers: Record<string, Blank | undefined>
  records: Record<string, Blank>[]
}
