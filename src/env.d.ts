/// <reference types="vite/client" />

declare module 'virtual:uno.css'

interface ViteTypeOptions {
  strictImportMetaEnv: true
}

interface ImportMetaEnv {
  readonly [setting: `VITE_${string}`]: string | undefined
}
