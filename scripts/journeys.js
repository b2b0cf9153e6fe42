import { runningApp, serve } from './tools.js'

/** All journeys play on one server: for `npm test` the built app, otherwise the one that is being worked on. */
export default async function start() {
  const app = await (process.env.BUILT ? serve({ built: true }) : runningApp())
  process.env.APP_URL = app.url
  return app.close
}
