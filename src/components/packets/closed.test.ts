import { expect, test } from 'vitest'
import { createApp, h } from 'vue'
import { providePage } from '@/platform/page'
import type { Page } from '@/platform/pages'
import LinkedPacket from './LinkedPacket.vue'

// `npx vitest run closed -u` draws it anew.
test('the document shows a closed packet as the app does', async () => {
  const box = document.createElement('div')
  const page = { url: '/pages/openRed/index' } as Page
  const app = createApp({ setup: () => (providePage(page), () => h(LinkedPacket)) })
  app.mount(box)
  const drawn = box.innerHTML.replace(/<!--.*?-->/g, '')
  await expect(drawn).toMatchFileSnapshot('../../../scripts/packet.html')
  app.unmount()
})
