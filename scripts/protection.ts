import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

/** WeChat Pay shows what a payment has earned within its own page. */
const wxpay = process.env.VITE_WXPAYURL ?? 'https://payapp.weixin.qq.com'

/** What whoever serves the app sends along with every file of it. */
export const headers = {
  'Content-Security-Policy': `frame-ancestors 'self' ${wxpay}`,
  'Permissions-Policy': 'camera=(self), microphone=(self), geolocation=(self)',
  'Referrer-Policy': 'strict-origin',
  'Strict-Transport-Security': 'max-age=31536000',
  'X-Content-Type-Options': 'nosniff',
}

/** What the built app may run, show and talk to. */
const policyOf = (scripts: string[], servers: string[]) => ({
  'default-src': ["'self'"],
  // Decoders and encoders are WebAssembly, and bring the code of their workers along.
  'script-src': ["'self'", "'wasm-unsafe-eval'", ...scripts],
  'worker-src': ["'self'", 'blob:'],
  // Descriptions and documents are styled by those who wrote them, and show pictures of theirs.
  'style-src': ["'self'", "'unsafe-inline'"],
  'img-src': ['*', 'data:', 'blob:'],
  'media-src': ['*', 'data:', 'blob:'],
  'connect-src': ["'self'", 'data:', 'blob:', ...servers],
  // WeChat's bridge speaks through frames.
  'frame-src': ["'self'", 'https:', 'weixin:'],
  'object-src': ["'none'"],
  'base-uri': ["'none'"],
  'form-action': ["'self'"],
})

/**
 * The document carries its policy itself: that names the script in it, which is another one with each build. The app
 * talks to its own server and to those that its settings name.
 */
export function protection(): Plugin {
  let servers: string[]
  return {
    name: 'protection',
    configResolved({ env }) {
      servers = [
        ...new Set(
          Object.values(env)
            .join(' ')
            .match(/\b(https?|wss?):\/\/[^\s/]+/g),
        ),
      ]
    },
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle }) {
        if (!bundle) return
        const scripts = [...html.matchAll(/<script(?! type="module")[^>]*>(.*?)<\/script>/gs)].map(
          ([, code]) => `'sha256-${createHash('sha256').update(code!).digest('base64')}'`,
        )
        const policy = Object.entries(policyOf(scripts, servers))
          .map(([name, sources]) => [name, ...sources].join(' '))
          .join('; ')
        // Both count only for what follows, and browsers look no further than 1 KB for the encoding.
        const [encoding = ''] = html.match(/<meta charset[^>]*>/) ?? []
        return html
          .replace(encoding, '')
          .replace(
            '<head>',
            `$&\n    ${encoding}\n    <meta http-equiv="Content-Security-Policy" content="${policy}" />`,
          )
      },
    },
  }
}
