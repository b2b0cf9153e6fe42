import { readdirSync } from 'node:fs'
import ts from 'typescript'
import type { Plugin } from 'vite'
import type { Blank } from '../src/api/blank'
import { linkedEndpoints } from '../src/api/linked.ts'

/** All of the contract, and what the first answers to linked pages need of it. */
const parts: Record<string, readonly string[] | undefined> = {
  'virtual:contract': undefined,
  'virtual:contract/linked': linkedEndpoints,
}
const folder = `${import.meta.dirname}/../src/api`

/** Who names no last page has more to give than they say: lists find the end by themselves. */
const isPlace = (field: ts.Symbol) => field.name !== 'data' && nameOfOwner(field) === 'Paged'
const nameOfOwner = ({ valueDeclaration }: ts.Symbol) =>
  valueDeclaration && ts.isInterfaceDeclaration(valueDeclaration.parent)
    ? valueDeclaration.parent.name.text
    : ''

/** Reads what the fields of each answer hold where they are empty, or only of some. */
function readContract(some?: readonly string[]) {
  const program = ts.createProgram([`${folder}/index.ts`], {
    strict: true,
    lib: ['lib.es5.d.ts'],
    types: [],
    paths: { '@/*': [`${folder}/../*`] },
    module: ts.ModuleKind.ESNext,
    moduleResolution: ts.ModuleResolutionKind.Bundler,
  })
  const checker = program.getTypeChecker()
  const file = checker.getSymbolAtLocation(program.getSourceFile(`${folder}/index.ts`)!)!
  const api = checker.getExportsOfModule(file).find(({ name }) => name === 'Api')!
  const fieldsOf = (type: ts.Type) =>
    checker.getPropertiesOfType(type).map(field => [field, checker.getTypeOfSymbol(field)] as const)

  const records: Record<string, Blank>[] = []
  const places = new Map<ts.Type, number>()

  function recordOf(type: ts.Type) {
    const known = places.get(type)
    if (known !== undefined) return known
    const place = records.push({}) - 1
    places.set(type, place)
    for (const [field, held] of fieldsOf(type)) {
      const blank = isPlace(field) ? undefined : blankOf(held, Boolean(field.flags & ts.SymbolFlags.Optional))
      if (blank !== undefined) records[place]![field.name] = blank
    }
    return place
  }

  function blankOf(type: ts.Type, optional = false): Blank | undefined {
    const all = type.isUnion() ? type.types : [type]
    const some = all.filter(({ flags }) => !(flags & (ts.TypeFlags.Null | ts.TypeFlags.Undefined)))
    const has = (flag: ts.TypeFlags) => some.some(({ flags }) => flags & flag)
    const isMissing = optional || some.length < all.length
    const more = isMissing ? { optional: true as const } : {}
    const list = some.find(type => checker.isArrayType(type))
    if (list) {
      const [row] = checker.getTypeArguments(list as ts.TypeReference)
      return { list: true, ...(some.length === 1 && partsOf(row!)), ...more }
    }
    if (some.length === 1 && has(ts.TypeFlags.Object | ts.TypeFlags.Intersection))
      return { record: recordOf(some[0]!), ...more }
    if (isMissing) return undefined
    const isEmpty = (type: ts.Type) => !type.isLiteral() || !type.value
    if (has(ts.TypeFlags.BooleanLike)) return false
    if (some.some(type => type.flags & ts.TypeFlags.NumberLike && isEmpty(type))) return 0
    return some.some(type => type.flags & ts.TypeFlags.StringLike && isEmpty(type)) ? '' : undefined
  }

  function partsOf(row: ts.Type) {
    const blank = blankOf(row)
    return typeof blank === 'object' && !blank.list ? { record: blank.record } : {}
  }

  /** A whole record that isn't there is none, unless all that it tells are switches and lists. */
  function answerOf(type: ts.Type): Blank | undefined {
    const blank = blankOf(type)
    if (typeof blank !== 'object' || blank.record === undefined || blank.list) return blank
    const { id, ...fields } = records[blank.record]!
    return id === undefined && !Object.values(fields).includes('') ? blank : { ...blank, optional: true }
  }

  const all = checker.getDeclaredTypeOfSymbol(api)
  const endpoints = [
    ...fieldsOf(all).map(([{ name }, type]) => [name, type] as const),
    // A number ends their paths.
    ...checker
      .getIndexInfosOfType(all)
      .map(({ keyType, type }) => [(keyType as ts.TemplateLiteralType).texts[0]!, type] as const),
  ]
  const answers = Object.fromEntries(
    endpoints
      .filter(([name]) => some?.includes(name) ?? true)
      .map(([name, type]) => {
        const data = checker.getTypeOfSymbol(checker.getPropertyOfType(type, 'data')!)
        return [name, answerOf(data)]
      }),
  )
  return { answers, records }
}

/**
 * Servers may leave out what is empty. The types in `src/api` tell what that was, so the app puts it back into every
 * answer before a page sees it: `platform/complete`.
 */
export const contract: Plugin = {
  name: 'contract',
  resolveId: name => (name in parts ? `\0${name}` : undefined),
  load(id) {
    const name = id.slice(1)
    if (!id.startsWith('\0') || !(name in parts)) return
    for (const file of readdirSync(folder)) this.addWatchFile(`${folder}/${file}`)
    const { answers, records } = readContract(parts[name])
    return `export const answers = ${JSON.stringify(answers)}\nexport const records = ${JSON.stringify(records)}`
  },
}
