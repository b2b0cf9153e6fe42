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
const isPlace = ({ name, valueDeclaration: place }: ts.Symbol) =>
  name !== 'data' && place && ts.isInterfaceDeclaration(place.parent) && place.parent.name.text === 'Paged'

/** Reads what the fields of each answer hold, or only of some. */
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
  /** The types that each of them is for: there are several where any of these may come. */
  const sources: ts.Type[][] = []

  function recordOf(types: ts.Type[]) {
    const isSame = (source: ts.Type[]) =>
      source.length === types.length && source.every((type, index) => type === types[index])
    const known = sources.findIndex(isSame)
    if (known >= 0) return known
    const fields: Record<string, Blank> = {}
    const place = records.push(fields) - 1
    sources.push(types)
    for (const { name } of types.flatMap(type => checker.getPropertiesOfType(type))) {
      const found = types.flatMap(type => checker.getPropertyOfType(type, name) ?? [])
      const mayMiss = found.some(field => field.flags & ts.SymbolFlags.Optional || isPlace(field))
      const held = found.map(field => checker.getTypeOfSymbol(field))
      const blank = blankOf(held, mayMiss || types.length > 1)
      if (blank !== undefined) fields[name] = blank
    }
    return place
  }

  /** What a field holds that is of any of these types. Where it may be missing, nothing is put in its place. */
  function blankOf(types: ts.Type[], mayMiss = false): Blank | undefined {
    const all = types.flatMap(type => (type.isUnion() ? type.types : [type]))
    const some = all.filter(({ flags }) => !(flags & (ts.TypeFlags.Null | ts.TypeFlags.Undefined)))
    const isOptional = mayMiss || some.length < all.length
    const has = (flag: ts.TypeFlags) => some.some(({ flags }) => flags & flag)

    const lists = some.filter(type => checker.isArrayType(type) || checker.isTupleType(type))
    const parts = some.filter(
      type => type.flags & (ts.TypeFlags.Object | ts.TypeFlags.Intersection) && !lists.includes(type),
    )
    const rows = lists.flatMap(list => checker.getTypeArguments(list as ts.TypeReference))
    if (lists.length || parts.length)
      return {
        ...(lists.length && { list: blankOf(rows) ?? null }),
        ...(parts.length && { record: recordOf(parts) }),
        ...((isOptional || (!lists.length && some.length > 1)) && { optional: true }),
      }

    const mayBeEmpty = !isOptional && some.some(type => !type.isLiteral() || !type.value)
    if (has(ts.TypeFlags.NumberLike)) {
      if (has(ts.TypeFlags.String)) return isOptional ? undefined : 'either'
      return mayBeEmpty ? 0 : 'number'
    }
    if (has(ts.TypeFlags.BooleanLike)) return isOptional ? 'switch' : false
    return has(ts.TypeFlags.StringLike) ? (mayBeEmpty ? '' : 'text') : undefined
  }

  /**
   * A whole record that isn't there is none, unless all that it tells are switches and lists. Who has asked for it needs it: a
   * GET, or a path that says "get". What was done is done all the same.
   */
  function answerOf(name: string, type: ts.Type): Blank | undefined {
    const blank = blankOf([type])
    if (typeof blank !== 'object' || blank.record === undefined || blank.list !== undefined) return blank
    const fields = records[blank.record]!
    if (fields.id !== 0 && !Object.values(fields).includes('')) return blank
    const needed = /^GET |\/get/.test(name) && type === checker.getNonNullableType(type)
    return { ...blank, optional: true, ...(needed && { needed }) }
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
        return [name, answerOf(name, data)]
      }),
  )
  return { answers, records }
}

/**
 * Servers may leave out what is empty, and write numbers as texts. The types in `src/api` tell what was meant, so the app
 * makes every answer what they say before a page sees it: `platform/complete`.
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
