import wx from 'weixin-js-sdk'
import { call } from './request'
import type { Message } from './share'

// The bridge of WeChat's own browser. Only loaded there.

/** A page that only calls itself WeChat's has no bridge, and is never told so. */
const patience = 2000

/** Ready once WeChat lets the page use these interfaces. */
export async function openBridge(jsApiList: wx.jsApiList) {
  const { code, msg, data } = await call('POST /index/getWxMpInfo', { type: 1 })
  if (code !== 1) throw new Error(msg)
  return new Promise<typeof wx>((resolve, reject) => {
    wx.config({ ...data, debug: false, jsApiList })
    wx.ready(() => resolve(wx))
    wx.error(reject)
    setTimeout(reject, patience, new Error('no answer'))
  })
}

/** What WeChat's menu shares of this page. */
export async function setShare({ title = '', text = '', href = '', image = '' }: Message) {
  const { updateAppMessageShareData, updateTimelineShareData } = await openBridge([
    'updateAppMessageShareData',
    'updateTimelineShareData',
  ])
  const card = { title, desc: text, link: href, imgUrl: image, success: () => {} }
  updateAppMessageShareData(card)
  updateTimelineShareData(card)
}
