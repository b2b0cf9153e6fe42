import { existsSync } from 'node:fs'
import { readFile, writeFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import type { Plugin } from 'vite'

const compress = promisify(brotliCompress)

/** In bytes, for the document and the code that comes with it. What home doesn't draw at once belongs elsewhere. */
const limit = 71_000
/** Hosts and keys that the settings name. The limit judges the code, whichever servers it is built for. */
let names: string[]
/** Files are called anew with every build, and some names are packed worse than others. */
const ending = /-[\w-]{6,8}(?=\.(js|css))/g

/**
 * Beside each file of the build stands the same, packed as tightly as it gets. Servers that pack while they send take
 * less time for it, and phones get a tenth more.
 */
export const packed: Plugin = {
  name: 'packed',
  apply: 'build',
  configResolved({ env }) {
    names = Object.entries(env).flatMap(([name, value]) =>
      name.startsWith('VITE_') ? (String(value).match(/[\w.-]{8,}/g) ?? []) : [],
    )
  },
  async writeBundle({ dir }, bundle) {
    let first = 0
    await Promise.all(
      Object.values(bundle).map(async file => {
        if (!/\.(js|css|html|svg)$/.test(file.fileName)) return
        const path = join(dir!, file.fileName)
        const text = await readFile(path, 'utf8')
        await writeFile(`${path}.br`, await compress(text))
        if (file.fileName !== 'index.html' && !(file.type === 'chunk' && file.isEntry)) return
        const code = names.reduce((rest, name) => rest.replaceAll(name, ''), text).replace(ending, '')
        const judged = await compress(code)
        first += judged.length
      }),
    )
    if (first > limit) this.error(`The first load weighs ${first} bytes, and ${limit} is its limit.`)
  },
}

/** Of files whose name changes with what they hold. Phones needn't ask whether the one that they have still counts. */
const kept = 'public, max-age=31536000, immutable'

/** The preview sends them as well. */
export const sendsPacked: Plugin = {
  name: 'sends-packed',
  configurePreviewServer({ middlewares, config }) {
    const folder = resolve(config.root, config.build.outDir)
    middlewares.use((request, response, next) => {
      const path = request.url!.replace(/\?.*/s, '').replace(/\/$/, '/index.html')
      if (/^\/assets\/[\w.-]+$/.test(path) && existsSync(join(folder, path)))
        response.setHeader('Cache-Control', kept)
      const accepted = /\bbr\b/.test(String(request.headers['accept-encoding']))
      if (accepted && /^(\/[\w-][\w.-]*)+$/.test(path) && existsSync(join(folder, `${path}.br`)))
        request.url = `${path}.br`
      next()
    })
  },
}
