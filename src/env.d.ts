/// <reference types="vite/client" />

declare module 'virtual:uno.css'

interface ImportMetaEnv {
  readonly VITE_APPURL?: string
  readonly VITE_SOCKETURL?: string
  readonly VITE_CDNURL?: string
  readonly VITE_DOMAIN?: string
  readonly VITE_AMAPKEY?: string
  readonly VITE_APPID?: string
  readonly VITE_SIGN_SUFFIX?: string
}
