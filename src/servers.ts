/**
 * Where what the app shows comes from. The document already asks there. Without a deployment's values it is the sandbox,
 * on the app's own origin. Each is named whole: `import.meta.env` by itself would bring all settings along.
 */
export const servers = {
  appurl: import.meta.env.VITE_APPURL ?? `${location.origin}/api`,
  cdnurl: import.meta.env.VITE_CDNURL ?? `${location.origin}/cdn`,
  socketurl: import.meta.env.VITE_SOCKETURL ?? `${location.origin.replace(/^http/, 'ws')}/gateway`,
  /** Shared with the server; the request signature is computed with it. */
  signSuffix: import.meta.env.VITE_SIGN_SUFFIX ?? 'sandbox',
}
