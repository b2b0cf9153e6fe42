/// <reference types="vite/client" />

declare module 'virtual:uno.css'

interface ViteTypeOptions {
  strictImportMetaEnv: true
}

interface ImportMetaEnv {
  readonly [setting: `VITE_${string}`]: string | undefined
}

interface Window {
  /** The document is about to load itself anew, from another address. */
  isLeaving?: boolean
  /** The built document brings Vue, from which all code takes its parts. `file` holds the same. */
  vue?: { (): object; file: string; isKept?: boolean }
}

/** All browsers that the app supports have these two; the other methods of their year came later. */
interface Array<T> {
  findLast<S extends T>(test: (value: T, index: number, all: T[]) => value is S): S | undefined
  findLast(test: (value: T, index: number, all: T[]) => unknown): T | undefined
  findLastIndex(test: (value: T, index: number, all: T[]) => unknown): number
}

declare module 'virtual:contract*' {
  import type { Contract } from '@/api/blank'
  export const answers: Contract['answers']
  export const records: Contract['records']
}
