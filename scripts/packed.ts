import { existsSync } from 'node:fs'
import { readFile, writeFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import type { Plugin } from 'vite'

const compress = promisify(brotliCompress)

/** In bytes, for the document and the code that comes with it. What home doesn't draw at once belongs elsewhere. */
const limit = 72_000

/**
 * Beside each file of the build stands the same, packed as tightly as it gets. Servers that pack while they send take
 * less time for it, and phones get a tenth more.
 */
export const packed: Plugin = {
  name: 'packed',
  apply: 'build',
  async writeBundle({ dir }, bundle) {
    let first = 0
    await Promise.all(
      Object.values(bundle).map(async file => {
        if (!/\.(js|css|html|svg)$/.test(file.fileName)) return
        const path = join(dir!, file.fileName)
        const small = await compress(await readFile(path))
        if (file.fileName === 'index.html' || (file.type === 'chunk' && file.isEntry)) first += small.length
        await writeFile(`${path}.br`, small)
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
