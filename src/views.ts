// The styles of all pages.
import 'virtual:uno.css'
import './ui/forms/search.css'
import './ui/shell/focus.css'
import type { Component } from 'vue'
// Makes whole what the document has asked for: some of these show that, too.
import './linked'

export { pages } from './pages'
export { drawIcons } from './platform/icons'

type View = { default: Component }

/** The code behind every page. List and styles grow with the app, so they come after the first load. */
export const views = {
  ...import.meta.glob<View>(['./pages/**/*.vue', '!./pages/index.vue']),
  ...(import.meta.env.DEV && import.meta.glob<View>('./dev/*.vue')),
}
