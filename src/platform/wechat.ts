import wx from 'weixin-js-sdk'
import { call } from './request'
import type { Message } from './share'

// The bridge of WeChat's own browser. Only loaded there.

/** A page that only calls itself WeChat's has no bridge, and is never told so. */
const patience = 2000

const jsApiList: wx.jsApiList = [
  'getLocation',
  'scanQRCode',
  'updateAppMessageShareData',
  'updateTimelineShareData',
]

async function configure() {
  const { code, msg, data } = await call('POST /index/getWxMpInfo', { type: 1 })
  if (code !== 1) throw new Error(msg)
  return new Promise<typeof wx>((resolve, reject) => {
    wx.config({ ...data, debug: false, jsApiList })
    wx.ready(() => resolve(wx))
    wx.error(reject)
    setTimeout(reject, patience, new Error('no answer'))
  })
}

let ready: Promise<typeof wx> | undefined

/**
 * Ready once WeChat lets the page use all that the app needs. That is asked for once: a second time the bridge calls
 * itself ready before WeChat has answered.
 */
export const openBridge = () =>
  (ready ??= configure().catch(error => {
    ready = undefined
    throw error
  }))

/** What WeChat's menu shares of this page. */
export async function setShare({ title = '', text = '', href = '', image = '' }: Message) {
  const { updateAppMessageShareData, updateTimelineShareData } = await openBridge()
  const card = { title, desc: text, link: href, imgUrl: image, success: () => {} }
  updateAppMessageShareData(card)
  updateTimelineShareData(card)
}
