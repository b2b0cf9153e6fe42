import type { ServerResponse } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'

/** A package of the app. What it holds doesn't matter here; it is large enough to watch it arrive. */
export const appPackage = Buffer.alloc(6 * 1024 * 1024, 'DovenaKTZ')

const parts = 24

export async function servePackage(response: ServerResponse) {
  response.writeHead(200, {
    'Content-Type': 'application/octet-stream',
    'Content-Length': appPackage.length,
  })
  const length = appPackage.length / parts
  for (let part = 0; part < parts && !response.destroyed; part++) {
    response.write(appPackage.subarray(part * length, (part + 1) * length))
    await wait(50)
  }
  response.end()
}
