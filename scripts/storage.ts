import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { initWasm, Resvg } from '@resvg/resvg-wasm'
import { runnerImport, type Plugin } from 'vite'

let ready: Promise<void> | undefined

/** WeChat has black behind whatever is clear. */
const inDots = (drawing: string) =>
  new Resvg(drawing, { fitTo: { mode: 'width', value: 400 }, background: '#fff' }).render().asPng()

/** What a real storage has to hold before the app looks for it there. */
export const storage: Plugin = {
  name: 'storage',
  apply: 'build',
  async writeBundle({ dir }) {
    const { module } = await runnerImport<typeof import('../sandbox/ownPictures')>('./sandbox/ownPictures.ts')
    await (ready ??= initWasm(readFile('node_modules/@resvg/resvg-wasm/index_bg.wasm')))
    for (const [path, drawing] of module.ownPictures) {
      const file = join(dir!, 'storage', path)
      await mkdir(dirname(file), { recursive: true })
      await writeFile(file, path.endsWith('.png') ? inDots(drawing) : drawing)
    }
  },
}
