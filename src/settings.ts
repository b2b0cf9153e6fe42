const env = import.meta.env

const appurl: string = env.VITE_APPURL ?? `${location.origin}/api`

/** Fixed when the app is built. Without a deployment's values it talks to the sandbox on its own origin. */
export const settings = {
  appurl,
  socketurl: env.VITE_SOCKETURL ?? `${location.origin.replace(/^http/, 'ws')}/gateway`,
  cdnurl: env.VITE_CDNURL ?? `${location.origin}/cdn`,
  /** The web build that share links open: host and "/#", without a scheme. */
  domain: env.VITE_DOMAIN ?? `${location.host}/#`,
  /** The map service that completes addresses; without a key it isn't asked. */
  amapurl: env.VITE_AMAPURL ?? `${location.origin}/map`,
  amapkey: env.VITE_AMAPKEY ?? (env.VITE_APPURL ? '' : 'sandbox'),
  appid: env.VITE_APPID ?? '',
  /** Shared with the server; the request signature is computed with it. */
  signSuffix: env.VITE_SIGN_SUFFIX ?? 'sandbox',
  /** Servers that may know the login token when they are called by their whole address. */
  ownServers: [appurl],
  versionName: '2.3.3',
  versionCode: '233',
  debug: env.DEV,
}

export type Settings = typeof settings
