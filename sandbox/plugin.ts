import { normalizePath, type Plugin, type PreviewServer, runnerImport, type ViteDevServer } from 'vite'

/** Runs the sandbox inside the server that Vite runs, in development and in preview alike. */
export function sandbox(): Plugin {
  async function attach(server: ViteDevServer | PreviewServer) {
    if (!server.httpServer) return
    const { module, dependencies } = await runnerImport<typeof import('./server')>('./sandbox/server.ts')
    module.openSandbox(server)
    if ('watcher' in server)
      server.watcher.on('change', file => dependencies.includes(normalizePath(file)) && server.restart())
  }
  return { name: 'sandbox', configureServer: attach, configurePreviewServer: attach }
}
