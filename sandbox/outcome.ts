/** An answer that is more than a payload: another code, a message, another HTTP status. */
export class Outcome<T = unknown> {
  constructor(
    readonly code: number,
    readonly msg: string,
    readonly data: T,
    readonly status = 200,
    /** Fields that stand beside the payload. */
    readonly more: object = {},
  ) {}
}

export const granted = <T>(data: T, msg: string) => new Outcome(1, msg, data)

/** Ends the answer here: the person reads `msg`. */
export function refuse(msg: string, code = 0, data: unknown = null, status = 200): never {
  throw new Outcome(code, msg, data, status)
}

/**
 * What somebody has chosen by its name. Ask no table for it directly: each also answers to "constructor", which nobody has
 * put there.
 */
export const chosenFrom = <T extends object>(table: T, name: unknown, refusal: string): T[keyof T] =>
  typeof name !== 'object' && Object.keys(table).includes(String(name))
    ? table[String(name) as keyof T]
    : refuse(refusal)
