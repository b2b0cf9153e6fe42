import { nextTick } from 'vue'
import { expect, test, vi } from 'vitest'
import { leaveApp } from './outside'
import { start, topPage } from './pages'

test('nobody leaves while the browser still steps back over what has just closed', async () => {
  await start({ render: () => null }, { tab: true })
  const sheet = { close() {} }
  topPage()!.layers.add(sheet)
  await nextTick()
  const steps = vi.spyOn(history, 'go').mockImplementation(() => {})
  const replace = vi.spyOn(location, 'replace').mockImplementation(() => {})

  topPage()!.layers.delete(sheet)
  const left = leaveApp('https://open.example/', 'replace')
  await nextTick()
  expect(steps).toHaveBeenCalledWith(-1)
  expect(replace).not.toHaveBeenCalled()
  history.replaceState({ at: 0, urls: ['/pages/index'] }, '')
  dispatchEvent(new PopStateEvent('popstate'))
  await left
  expect(replace).toHaveBeenCalledWith('https://open.example/')
})
