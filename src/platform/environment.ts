const agent = navigator.userAgent

/** Where the app runs: in the browser of WeChat or Alipay, or on the phone by itself. */
export const environment = /MicroMessenger/i.test(agent)
  ? 'wechat'
  : /AlipayClient/i.test(agent)
    ? 'alipay'
    : 'phone'

/** The app stands within a page of somebody else. */
export const framed = window.parent !== window
