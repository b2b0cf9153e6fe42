import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { cookie } from './http'
import { seedWorld, type World } from './world'
import { catchUp } from './world/routines'

const kept = 64

export type Worlds = ReturnType<typeof openWorlds>

/**
 * The world of the people who try the app lives on in a file. A journey names a world of its own in the cookie
 * `sandbox-world`; it is made when first asked for and forgotten when many others have come after it.
 */
export function openWorlds(file: string) {
  const journeys = new Map<string, World>()
  let home: World | undefined
  let written = ''
  let timer: NodeJS.Timeout | undefined

  function openHome() {
    home = restore(file) ?? seedWorld()
    written = JSON.stringify(home)
    return home
  }

  function save() {
    clearTimeout(timer)
    timer = undefined
    const text = JSON.stringify(home)
    if (!home || text === written) return
    mkdirSync(dirname(file), { recursive: true })
    writeFileSync(`${file}.new`, `{"shape":${JSON.stringify(currentShape())},"world":${text}}`)
    renameSync(`${file}.new`, file)
    written = text
  }

  function of(request: IncomingMessage) {
    const name = cookie(request, 'sandbox-world')
    if (!name) return home ?? openHome()
    const world = journeys.get(name) ?? seedWorld()
    journeys.delete(name)
    journeys.set(name, world)
    for (const old of [...journeys.keys()].slice(0, -kept)) journeys.delete(old)
    return world
  }

  /** What has happened is written once nobody asks for anything: reading through a whole world takes a moment. */
  function changed(world: World) {
    if (world !== home) return
    timer ??= setTimeout(save, 1000)
    timer.refresh()
  }

  /** Serves a request out of the world that it belongs to. */
  const use =
    (serve: (world: World, request: IncomingMessage, response: ServerResponse) => Promise<void>) =>
    async (request: IncomingMessage, response: ServerResponse) => {
      const world = of(request)
      catchUp(world)
      await serve(world, request, response)
      changed(world)
    }

  return { of, changed, use, save }
}

/** A file that can't be read, or is from before the records changed, is put aside. */
function restore(file: string) {
  if (!existsSync(file)) return
  try {
    const stored = JSON.parse(readFileSync(file, 'utf8')) as { shape: string; world: World }
    if (stored.shape === currentShape()) return stored.world
  } catch (error) {
    console.error('[sandbox]', error)
  }
  renameSync(file, `${file}.old`)
  console.log('[sandbox] 数据结构已更新，演示世界重新开始')
}

/** It tells whether a stored world fits the code: how the records are declared, and what they come to. */
const currentShape = () =>
  (shape ??= createHash('sha256').update(declarations()).update(shapeOf(seedWorld())).digest('hex'))
let shape: string | undefined

/** Also of records of which a new world has none. */
function declarations() {
  const folder = fileURLToPath(new URL('world', import.meta.url))
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts'))
    .sort()
    .flatMap(file =>
      readFileSync(join(folder, file), 'utf8').match(/^(export )?(interface|type) .+?(?=\n\n)/gms),
    )
    .join()
}

/** The names of all fields. */
const shapeOf = (value: unknown): string => {
  if (Array.isArray(value)) return `[${[...new Set(value.map(shapeOf))].sort().join()}]`
  if (typeof value !== 'object' || value === null) return typeof value
  const fields = Object.entries(value).map(([name, field]) => `${name}:${shapeOf(field)}`)
  return `{${fields.sort().join()}}`
}
