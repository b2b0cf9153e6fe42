import { readdirSync, readFileSync } from 'node:fs'
import { createGenerator } from 'unocss'
import { expect, test } from 'vitest'
import * as palette from '../src/palette.ts'
import looks from '../uno.config.ts'

const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter(file => /\.(vue|css|ts)$/.test(file))
  .map(file => ({ file, text: readFileSync(`src/${file}`, 'utf8') }))
const files = sources.filter(({ file }) => !file.endsWith('.ts'))

const literal = /'([^'\n]*)'/g
const compared = /([!=]==|\() ?'[^'\n]*'/g

/** What the templates name, but for icons: the build looks for those. */
const named = files.flatMap(({ file, text }) =>
  [...text.matchAll(/\s(:?)class="([^"]+)"/g)]
    .flatMap(([, bound, value = '']) =>
      bound ? [...value.replace(compared, '').matchAll(literal)].map(([, names]) => names!) : value,
    )
    .flatMap(names => names.split(/\s+/))
    .filter(name => name && !name.startsWith('i-'))
    .map(name => ({ name, file })),
)

test('every class does something', async () => {
  const rules = await createGenerator(looks)
  const { matched } = await rules.generate(new Set(named.map(({ name }) => name)))
  const styles = files.map(({ file, text }) => (file.endsWith('.css') ? text : text.split('<style')[1]))
  const own = new Set([...styles.join().matchAll(/\.([\w-]+)/g)].map(([, name]) => name))
  expect(named.filter(({ name }) => !matched.has(name) && !own.has(name))).toEqual([])
})

test('colours are seen through as far as their class says', async () => {
  const { css } = await (await createGenerator(looks)).generate('bg-#0009 bg-#262626e6! text-white')
  expect(css).toContain('background-color:rgb(0 0 0 / 0.6);')
  expect(css).toContain('background-color:rgb(38 38 38 / 0.9) !important;')
  expect(css).toContain('color:rgb(255 255 255);')
})

test('no colour of the palette is written out', () => {
  const colours = Object.values(palette)
    .flatMap(colour => (typeof colour === 'string' ? colour : Object.values(colour)))
    .flatMap(colour => [`${colour}(..)?`, colour.replace(/(.)\1(.)\2(.)\3/, '$1$2$3')])
  const written = new RegExp(`(${colours.join('|')})(?![\\da-f])`, 'gi')
  const found = sources.flatMap(({ file, text }) =>
    file === 'palette.ts' ? [] : [...text.matchAll(written)].map(([colour]) => ({ file, colour })),
  )
  expect(found).toEqual([])
})
