const env = import.meta.env

/**
 * Where what the app shows comes from. The document already asks there. Without a deployment's values it is the sandbox,
 * on the app's own origin.
 */
export const servers = {
  appurl: env.VITE_APPURL ?? `${location.origin}/api`,
  cdnurl: env.VITE_CDNURL ?? `${location.origin}/cdn`,
  socketurl: env.VITE_SOCKETURL ?? `${location.origin.replace(/^http/, 'ws')}/gateway`,
  /** Shared with the server; the request signature is computed with it. */
  signSuffix: env.VITE_SIGN_SUFFIX ?? 'sandbox',
}
