import type { Blank, Contract } from '@/api/blank'

/** Makes what puts back the empty parts that a server leaves out of an answer. */
export function filler({ answers, records }: Contract) {
  function filled(value: unknown, blank: Blank | undefined): unknown {
    if (blank === undefined) return value
    if (typeof blank !== 'object') return value ?? blank
    const { record, list, optional } = blank
    if (optional && (value === undefined || value === null)) return value
    const part = value ?? (list ? [] : {})
    if (record !== undefined) for (const row of [part].flat()) fill(row, records[record]!)
    return part
  }

  function fill(row: unknown, fields: Record<string, Blank>) {
    if (typeof row !== 'object' || row === null) return
    const known = row as Record<string, unknown>
    for (const [name, blank] of Object.entries(fields)) {
      const part = filled(known[name], blank)
      if (part !== undefined) known[name] = part
    }
  }

  return (endpoint: string, data: unknown) =>
    filled(data, answers[endpoint] ?? answers[endpoint.replace(/\d+$/, '')])
}
