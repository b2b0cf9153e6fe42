/*
 * Keeps the app running from its sources. Packages come first, since `serve` imports Vite from
 * them.
 */
import { announce, install, serve } from './tools.js'

install()
const { url, network } = await serve({ port: 5173, host: true })
announce(url)
console.log(`The app:           ${url}/`)
if (network.length) console.log(`On a phone nearby: ${network[0]}`)
console.log(`Its controls:      ${url}/sandbox (text messages, shipping, time ...)`)
