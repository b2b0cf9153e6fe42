import { existsSync } from 'node:fs'
import { watchRest } from '../scripts/tools.js'
import { pages } from '../src/pages'
import { expect, test } from './app'
import { queries } from './queries'

/** `PAGES=user/order npm run journeys -- sweep` opens only those. */
const routes = Object.keys(pages).filter(
  route => existsSync(`src/${route}.vue`) && route.includes(process.env.PAGES ?? ''),
)
const chunk = 12
const patience = 3000

for (const state of ['signed in', 'signed out', 'while every request fails']) {
  for (let first = 0; first < routes.length; first += chunk) {
    const some = routes.slice(first, first + chunk)

    test(`every page opens ${state}: ${some[0]} and ${some.length - 1} more`, async ({ phone }) => {
      test.setTimeout(20_000 + some.length * patience)
      const rest = watchRest(phone.page)
      if (state !== 'signed out') await phone.signIn('13800000001')
      if (state === 'while every request fails') await phone.control('failAll', { on: true })
      await phone.open('pages/index')

      const faults: Record<string, string[]> = {}
      for (const route of some) {
        await phone.page.evaluate(url => window.app.relaunch(url), `/${route}?${queries[route] ?? ''}`)
        await rest(patience)
        const found = phone.errors.splice(0)
        if (await phone.page.locator('[data-mask]').count()) found.push('The loading mask stays.')
        if (found.length) faults[route] = found
      }
      expect(faults).toEqual({})
    })
  }
}
