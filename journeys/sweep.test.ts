import { pages } from '../src/pages'
import { test } from './app'
import { findMisfits } from './misfits'
import { queries, visitorOf } from './queries'

/** `PAGES=user/order npm run journeys -- sweep` opens only those. */
const routes = Object.keys(pages).filter(route => route.includes(process.env.PAGES ?? ''))
const size = 12
const login = 'pages/user/auth/phone'

/** A few pages at a time, all for the same person. */
const chunks = [...new Set(routes.map(visitorOf))].flatMap(mobile => {
  const theirs = routes.filter(route => visitorOf(route) === mobile)
  return Array.from({ length: Math.ceil(theirs.length / size) }, (_, index) => ({
    mobile,
    some: theirs.slice(index * size, (index + 1) * size),
  }))
})

for (const state of ['signed in', 'signed out', 'while every request fails']) {
  for (const { mobile, some } of chunks) {
    test(`${some.length} pages from ${some[0]} open ${state}`, async ({ phone }) => {
      if (state !== 'signed out') await phone.signIn(mobile)
      if (state === 'while every request fails') await phone.control('failAll', { on: true })
      // On the smallest phone, with text as large as its owner may want it.
      const isTight = state === 'signed in'
      if (isTight) {
        // Not every server names what is empty.
        await phone.control('leaveOut')
        await phone.page.setViewportSize({ width: 320, height: 568 })
        await phone.page.addInitScript(() =>
          addEventListener('DOMContentLoaded', () =>
            document.body.style.setProperty('-webkit-text-size-adjust', '130%'),
          ),
        )
      }
      await phone.open('pages/index')

      let opened = 0
      let isRefused = false
      phone.page.on('response', answer => {
        if (answer.status() === 401) isRefused ||= answer.request().timing().startTime > opened
      })

      const faults: string[] = []
      const open = async (route: string) => {
        isRefused = false
        opened = Date.now()
        await phone.page.evaluate(url => window.app.relaunch(url), `/${route}?${queries[route] ?? ''}`)
        await phone.rest()
        isRefused ||= route !== login && (await phone.top.getAttribute('data-route')) === login
      }
      for (const route of some) {
        await open(route)
        const found = phone.errors.splice(0)
        if (await phone.page.locator('[data-mask]').count()) found.push('The loading mask stays.')
        if (isTight) found.push(...(await phone.page.evaluate(findMisfits)))
        const isOpen = state === 'signed out' && !pages[route]!.login
        // What the page before has asked may be refused this late.
        if (isOpen && isRefused) await open(route)
        if (isOpen && isRefused)
          found.push('The page asks guests for the login, and the page table doesn’t say so.')
        if (!found.length) continue
        faults.push(`${route}\n${found.join('\n')}`)
        await phone.page.goto('about:blank')
        await phone.open('pages/index')
      }
      if (faults.length) throw new Error(faults.join('\n\n'))
    })
  }
}
