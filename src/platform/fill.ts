import type { Blank, Contract, Part } from '@/api/blank'

/** Of longer numbers the last digits would get lost. */
const isNumeric = (value: unknown) =>
  typeof value === 'string' &&
  /^-?\d+(\.\d+)?$/.test(value) &&
  Math.abs(Number(value)) <= Number.MAX_SAFE_INTEGER

/** Some servers write numbers as texts, or the other way round. The type tells what is meant, never the looks. */
function read(value: unknown, kind: Exclude<Blank, Part>) {
  if (kind === 0 || kind === 'number') return isNumeric(value) ? Number(value) : value
  if (kind === '' || kind === 'text') return typeof value === 'number' ? String(value) : value
  if (kind === 'either') return value
  return /^[01]$/.test(String(value)) ? Number(value) === 1 : value
}

/** Makes what turns an answer into what its type says, and puts back the empty parts that a server leaves out. */
export function filler({ answers, records }: Contract) {
  function filled(value: unknown, blank: Blank | null | undefined): unknown {
    if (blank === undefined || blank === null) return value
    if (typeof blank === 'object') return filledPart(value, blank)
    if (value !== undefined && value !== null) return read(value, blank)
    return blank === 'either' ? 0 : blank ? value : blank
  }

  function filledPart(value: unknown, { record, list, optional }: Part) {
    // Some languages write an empty record as an empty list, and some servers `false` or '' where there is none.
    const isEmpty = list === undefined && Array.isArray(value) && !value.length
    const sent = isEmpty || value === false || value === '' ? null : value
    const part = sent ?? (optional ? sent : list === undefined ? {} : [])
    if (Array.isArray(part)) return part.map(row => filled(row, list))
    if (record !== undefined && typeof part === 'object' && part !== null)
      fill(part as Record<string, unknown>, records[record]!)
    return part
  }

  function fill(row: Record<string, unknown>, fields: Record<string, Blank>) {
    for (const name in fields) {
      const part = filled(row[name], fields[name])
      if (part !== undefined) row[name] = part
    }
  }

  return (endpoint: string, data: unknown) => {
    const blank = answers[endpoint] ?? answers[endpoint.replace(/\d+$/, '')]
    return filled(data, blank) ?? (typeof blank === 'object' && blank.needed ? undefined : null)
  }
}
