/// <reference types="vite/client" />

declare module 'virtual:uno.css'

interface ImportMetaEnv {
  readonly VITE_APPURL?: string
  readonly VITE_SOCKETURL?: string
  readonly VITE_CDNURL?: string
  readonly VITE_DOMAIN?: string
  readonly VITE_OFFICIALURL?: string
  readonly VITE_UPDATEURL?: string
  readonly VITE_BUSINESSURL?: string
  readonly VITE_PROMOTIONURL?: string
  readonly VITE_GAMEURL?: string
  readonly VITE_FRAMELESS_SITES?: string
  readonly VITE_AMAPKEY?: string
  readonly VITE_APPID?: string
  readonly VITE_PROGRAM_ID?: string
  readonly VITE_SIGN_SUFFIX?: string
}
