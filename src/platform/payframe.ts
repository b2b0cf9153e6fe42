import { settings } from '@/settings'
import { framed } from './environment'

// WeChat Pay shows a page of ours within its own page, which hears two things from it.

const tell = (message: object) => window.parent.postMessage(JSON.stringify(message), settings.wxpayurl)

/** The page has something to show. */
export const showInFrame = () =>
  framed && tell({ action: 'onIframeReady', displayStyle: 'SHOW_CUSTOM_PAGE', height: 960 })

/** Leaves WeChat Pay for another address, if the page stands within it. */
export function leaveFrame(jumpOutUrl: string) {
  if (framed) tell({ action: 'jumpOut', jumpOutUrl })
  return framed
}
