import wx from 'weixin-js-sdk'
import { call } from './request'
import type { Message } from './share'
import { wait } from './wait'

// The bridge of WeChat's own browser. Only loaded there.

/** For the server and WeChat together. A page that only calls itself WeChat's has no bridge, and is never told so. */
const patience = 4000

const jsApiList: wx.jsApiList = [
  'getLocation',
  'openLocation',
  'scanQRCode',
  'updateAppMessageShareData',
  'updateTimelineShareData',
]

let asked: Promise<typeof wx> | undefined

async function configure() {
  const { code, msg, data } = await call('POST /index/getWxMpInfo', { type: 1 })
  if (code !== 1) {
    asked = undefined
    throw new Error(msg)
  }
  return new Promise<typeof wx>((resolve, reject) => {
    wx.config({ ...data, debug: false, jsApiList })
    wx.ready(() => resolve(wx))
    wx.error(reject)
  })
}

/**
 * Ready once WeChat lets the page use all that the app needs. WeChat is asked for that once, and its refusal stands: a
 * second time the bridge calls itself ready whatever WeChat says.
 */
const allowed = () => (asked ??= configure())

/** What `allowed` gives, for whoever has another way when it takes too long. */
export const openBridge = () =>
  Promise.race([
    allowed(),
    wait(patience).then(() => {
      throw new Error('no answer')
    }),
  ])

/** What WeChat's menu shares of this page. */
export async function setShare({ title = '', text = '', href = '', image = '' }: Message) {
  const { updateAppMessageShareData, updateTimelineShareData } = await allowed()
  const card = { title, desc: text, link: href, imgUrl: image, success: () => {} }
  updateAppMessageShareData(card)
  updateTimelineShareData(card)
}
