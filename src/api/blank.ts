/**
 * What a field holds. An empty text, a 0 and a switch that is off are also what it means when a server leaves it out; where
 * the kind has a name, nothing is known of that. `either` is 0 then, and any text or number otherwise.
 */
export type Blank = '' | 0 | false | 'text' | 'number' | 'switch' | 'either' | Part

export interface Part {
  /** Its fields, by their place among all records. */
  record?: number
  /** It may be a list, and this is what its rows hold. */
  list?: Blank | null
  optional?: true
  /** Without it, there is no answer. */
  needed?: true
}

/** What the types say of answers: see `scripts/contract.ts`. */
export interface Contract {
  answers: Record<string, Blank | undefined>
  records: Record<string, Blank>[]
}
