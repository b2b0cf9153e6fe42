import { createHash } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const tools = ['package-lock.json', 'src/palette.ts', 'uno.config.ts', 'vite.config.ts']
const scripts = readdirSync('scripts').filter(file => file.endsWith('.ts'))
const hash = createHash('sha256')
for (const file of [...tools, ...scripts.map(file => `scripts/${file}`)]) hash.update(readFileSync(file))

/** Stands for what makes files out of the sources. */
export const making = hash.digest('hex').slice(0, 8)

/**
 * Phones keep files for good, by their names. So these tell not only of what the files were made from, but also of how:
 * some are changed after they got their names.
 */
export const namedByMaking: Plugin = { name: 'named-by-making', augmentChunkHash: () => making }
