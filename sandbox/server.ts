import type { IncomingMessage, Server, ServerResponse } from 'node:http'
import type { PreviewServer, ViteDevServer } from 'vite'
import { answerApi } from './api'
import { takeStream } from './broadcasts'
import { answerCashier } from './cashier'
import { serveCdn } from './cdn'
import { serveControls } from './controls'
import { openGateway } from './gateway'
import { answerLinks } from './links'
import { serveMap } from './map'
import { servePicker } from './map/picker'
import { serveOutside } from './outside'
import { serveStream } from './streams'
import { openWorlds } from './worlds'

type Serve = (request: IncomingMessage, response: ServerResponse) => Promise<void>

const ofData = /^(Strict-Transport-Security|X-Content-Type-Options)$/

export function openSandbox(
  {
    httpServer,
    middlewares,
    config,
  }: Pick<ViteDevServer | PreviewServer, 'httpServer' | 'middlewares' | 'config'>,
  file = '.sandbox/world.json',
) {
  const worlds = openWorlds(file)
  const settings = {
    socketurl: config.env.VITE_SOCKETURL as string | undefined,
    signSuffix: (config.env.VITE_SIGN_SUFFIX as string | undefined) ?? 'sandbox',
  }
  const headers = Object.entries(config.server.headers) as [string, string][]
  const areas: Record<string, Serve> = {
    api: worlds.use((world, request, response) => answerApi(world, settings, request, response)),
    sandbox: worlds.use(serveControls),
    cashier: worlds.use(answerCashier),
    cdn: serveCdn,
    links: worlds.use(answerLinks),
    map: serveMap,
    // Sent and asked for every second: hardly anything comes of it that would have to be kept.
    async stream(request, response) {
      const world = worlds.of(request)
      if (request.method !== 'PUT') await serveStream(world, request, response)
      else if (await takeStream(world, request, response)) worlds.changed(world)
    },
    'map.html': worlds.use(servePicker),
    outside: worlds.use(serveOutside),
  }
  middlewares.use((request, response, next) => {
    const area = request.url?.split(/[/?]/)[1] ?? ''
    if (!Object.hasOwn(areas, area)) return next()
    // The other areas stand for servers of their own. Of what protects pages, answers and files need but a part.
    for (const [name, value] of headers)
      if (area === 'sandbox' || (['api', 'cdn'].includes(area) && ofData.test(name)))
        response.setHeader(name, value)
    areas[area]!(request, response).catch(next)
  })
  openGateway(httpServer as Server, worlds)
  httpServer?.on('close', worlds.save)
}
