// Runs everything, quiet about what passes. With a filter, as in `npm test -- login`, only the journeys that match.
import { exec } from 'node:child_process'
import { install, installBrowser } from './tools.js'

const filter = process.argv.slice(2)
const total = { passed: 0, failed: 0 }

/** Test runners close with their figures: the last ones in the output count. */
const figure = (output, word) => Number([...output.matchAll(RegExp(`(\\d+) ${word}`, 'g'))].at(-1)?.[1] ?? 0)

const run = (step, command, settings = {}) =>
  new Promise(resolve => {
    const start = performance.now()
    exec(command, { maxBuffer: Infinity, env: { ...process.env, ...settings } }, (error, stdout, stderr) => {
      const flaky = figure(stdout, 'flaky')
      console.log(`${error ? '✗' : '✓'} ${step}, ${((performance.now() - start) / 1000).toFixed(1)} s`)
      if (error || flaky) console.log(stdout + stderr)
      total.passed += figure(stdout, 'passed') + flaky
      if (error) total.failed += figure(stdout, 'failed') || 1
      resolve()
    })
  })

install()
installBrowser()

const checks = {
  formatting: 'prettier --check .',
  lint: 'eslint . --max-warnings 0',
  types: 'vue-tsc -b',
  'unit tests': 'vitest run',
}
await Promise.all([
  run('build', 'vite build'),
  ...(filter.length ? [] : Object.entries(checks).map(([step, command]) => run(step, command))),
])
const journeys = ['playwright test --reporter=dot', ...filter.map(word => JSON.stringify(word))].join(' ')
if (!total.failed) await run('journeys', journeys, { BUILT: 'yes' })

console.log(`${total.passed} passed, ${total.failed} failed`)
process.exitCode = total.failed ? 1 : 0
