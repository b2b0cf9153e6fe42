import { appendFile, readFile } from 'node:fs/promises'
import type { Plugin } from 'vite'

const file = 'licences.md'

const read = (path: string) => readFile(new URL(path, import.meta.url), 'utf8')

/** A set of icons tells its terms in its description. */
async function iconSet(name: string) {
  const { author, license } = JSON.parse(await read(`../node_modules/@iconify-json/${name}/info.json`))
  return `## ${name} (${license.spdx})\n\n${author.name}, ${author.url}\n\n${license.url}\n`
}

/** The build tells whose work is in it. What packages don't say about themselves is added here. */
export const licences: Plugin = {
  name: 'licences',
  config: () => ({ build: { license: { fileName: file } } }),
  async writeBundle({ dir }) {
    const encoders = `## LAME (LGPL-2.0-or-later) and FFmpeg (LGPL-2.1-or-later)

The file \`assets/mediabunny-mp3-encoder-….js\` holds the MP3 encoder of the LAME project, https://lame.sourceforge.io, and
\`assets/mediabunny-aac-encoder-….js\` the AAC encoder of FFmpeg, https://ffmpeg.org. They are built from the sources of
@mediabunny/mp3-encoder and @mediabunny/aac-encoder, and may be replaced by others with another version of them.

${await read('lgpl-2.1.txt')}`
    const sections = [
      await read('bundled.txt'),
      encoders,
      await iconSet('mingcute'),
      await iconSet('fluent-emoji-flat'),
    ]
    await appendFile(`${dir}/${file}`, `\n---\n\n${sections.join('\n---\n\n')}`)
  },
}
