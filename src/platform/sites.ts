import { settings } from '@/settings'
import { liesAt } from './url'

/** Most sites refuse to be framed, and no browser frames a page in the clear within a secure one. */
export const isFramed = (address: string) =>
  settings.framedSites.some(site => liesAt(address, site)) &&
  !(location.protocol === 'https:' && address.startsWith('http:'))

/** Shows a page from outside in a window of its own, if the browser lets the app open one. */
export function openWindow(address: string) {
  const opened = window.open(address, '_blank')
  // It must not send the app elsewhere.
  if (opened) opened.opener = null
  return Boolean(opened)
}
